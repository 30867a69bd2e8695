/*
 * Fills the home screen popup with one offer's rewards, stock text and buy buttons. The base class
 * stores the offer and its pack before it calls ShowOffer, so both are used here without null
 * checks. The reward panels are filled first, because their number decides whether the description
 * still fits. Closing goes through the base's CloseOnce flag.
 */
#include "features/store/offers/popups/ui_home_screen_offer_popup.h"

#include <fmt/format.h>

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/store/store_deeplink_payload.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHomeScreenOfferPopup)

namespace {

// Gives two upper-case digits per byte, alpha last: 255, 128, 0, 255 becomes FF8000FF.
std::string HexColourOf(UIUtils::Icons icon) {
    Color32 colour = UIUtils::GetIconColor(icon).ToBytes();
    return fmt::format("{:02X}{:02X}{:02X}{:02X}", colour.r, colour.g, colour.b, colour.a);
}

}  // namespace

void UIHomeScreenOfferPopup::OnWillTransitionIn() {
    UIOfferPopupBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerOffers_OfferClaimed}, &UIHomeScreenOfferPopup::CloseOnce);
}

void UIHomeScreenOfferPopup::ShowOffer() {
    constexpr int kMostPanelsBesideDescription = 2;
    // The call also fills the panels, so it must stay even if the condition goes. Two panels keep
    // the description, three hide it.
    UIUtils::SetGameObjectActive(m_descriptionLabel, ShowRewards() <= kMostPanelsBesideDescription);
    UIUtils::SetText(m_numClaimsRemainingLabel, OfferTexts::Stock(m_offerData.get()));

    auto item = std::make_shared<StoreSingleItem>(m_cardPackData, m_offerData, kHomeScreenOfferPopupSource);
    item->CanTryRebuy = true;
    m_purchaseButtons->Sell(item, {.asksFirst = true});
}

int UIHomeScreenOfferPopup::ShowRewards() {
    using enum UIUtils::Icons;
    int numberOfPanels = 0;
    // The amount is the third format argument where a colour is passed, but the second for cards
    // and items, which have none.
    auto show = [&](Label& text, const char* key, int amount, const auto&... colour) {
        text.Owner().Parent()->SetActive(amount > 0);
        text.SetText(Localisation::LocaliseFormat(key, colour..., m_primaryFontSize, amount, m_secondaryFontSize));
        numberOfPanels += amount > 0;
    };
    std::shared_ptr<CardPackData> sold = m_cardPackData->CloneWithOfferData(*m_offerData);
    PackRewards bonus = m_offerData->Bonus();
    // A flexible pack's gold, cash and slots come from the copy made with the offer's data, those
    // of other packs from the offer's bonus.
    bool isFlexible = sold->IsFlexiblePack();
    show(*m_goldText, "HOMESCREEN_OFFER_POPUP_GOLD", isFlexible ? sold->GoldReward() : bonus.gold, HexColourOf(Gold));
    show(*m_cashText, "HOMESCREEN_OFFER_POPUP_CASH", isFlexible ? sold->CashReward() : bonus.cash, HexColourOf(Cash));
    show(*m_slotsText, "HOMESCREEN_OFFER_POPUP_SLOTS", isFlexible ? sold->FreeSlotsReward() : bonus.freeSlots,
         HexColourOf(GarageSlots));
    show(*m_cardsText, "HOMESCREEN_OFFER_POPUP_CARDS", sold->Quantity() * sold->Multiplier());

    const std::vector<ItemHandle>& items = sold->AwardedInventoryItems();
    // Only the first item is shown. An empty list or an unknown definition leaves this null, which
    // hides the panel and keeps front() from being called on an empty list.
    auto item = items.empty() ? nullptr : Game::Find<IInventoryService>()->GetItemDefinition(items.front().item);
    show(*m_itemText, "HOMESCREEN_OFFER_POPUP_ITEMS", item ? items.front().count : 0);
    if (item) {
        m_inventoryElement->Setup(item.get(), "");
    }
    return numberOfPanels;
}

void UIHomeScreenOfferPopup::OnCardPackButtonClicked() {
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<OfferDeepLinkTakenAnalytic>(*m_offerData));
    Route(GameEventCode::Store_RequestStoreScreen, StoreDeeplinkPayload{.OfferGUID = m_offerData->Guid});
}

}  // namespace gridlane
