/*
 * Runs two popups around a purchase. The first starts a payment in the shop once it is fully open,
 * follows the result through its payment panels and closes itself by a routine. The second sells
 * the same pack again, and closes when that is paid, when the player clicks it away or when the
 * items for it have run out. Neither changes the state of a purchase: the first only asks
 * PurchaseFlowHandler whether cards are still awaited.
 */
#include "features/store/purchase/purchase_popups.h"

#include "contracts/game/game.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "features/store/currency/products.h"
#include "features/store/currency/ui_store_popup.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/purchase/store_item.h"
#include "features/store/store_context.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPurchaseFlowPopup)
DESCRIBED(UIPackRebuyConfirmationPopup)

void UIPurchaseFlowPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_product = parameter.ValueOr<std::string>("");
    m_paymentPanels->Follow();
    m_paymentPanels->ShowStarted();
    // The content may be refreshed more than once. Without the removal, each refresh would add
    // another listener, and one result would start several closing routines.
    m_paymentPanels->Ended.Remove(this);
    m_paymentPanels->Ended.Add(this, [this](GameEventCode how) { StartRoutine(CloseAfter(how)); });
}

/// Asks the shop only when the popup is open, so that the popup doesn't miss a quick answer.
void UIPurchaseFlowPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    if (!m_product.empty()) {
        Route(UIEventCode::Product_Selected, m_product);
    }
    // Has to follow the request above, because before it the shop may have no current product, and
    // the popup would close without having asked.
    if (m_paymentPanels->IsWaiting() && Game::Products()->CurrentProductBeingPurchasedID().empty()) {
        ClosePopup();  // the shop has finished before the popup came, or sells nothing at the moment
    }
}

Routine UIPurchaseFlowPopup::CloseAfter(GameEventCode how) {
    // Taken before the reading time, so that this time counts towards the limit. A cancelled
    // payment skips the reading time. Unless it succeeded, no cards are awaited, and the popup
    // closes without using up the rest.
    double latest = Clock::GameTime() + Products::kSecondsWithoutNotice;
    if (how != GameEventCode::Products_StorePurchaseCancelled) {
        AWAIT(Seconds(UIStorePopup::kSecondsToRead));
    }
    AWAIT(Until([this, latest] {
        return Clock::GameTime() >= latest || !Game::Find<StoreContext>()->PurchaseFlow().IsAwaitingCards(m_product);
    }));
    ClosePopup();
}

// At a price of 3 items and nothing else, a player with 2 gets true. If the pack also has a gold
// price, the result is false, however little gold the player has, because another way to pay
// exists. A free pack gives false too.
bool UIPackRebuyConfirmationPopup::IsUnaffordableItemOnlyPurchase(const StoreSingleItem& item) {
    PackPrice price = item.Price();
    return !price.isRealMoney && price.cash <= 0 && price.gold <= 0 && price.items.count > 0 &&
           !Game::Find<IInventoryService>()->HasEnoughItems(price.items.item, price.items.count);
}

void UIPackRebuyConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_item = parameter.Share<StoreSingleItem>();
    if (!m_item) {
        return;
    }
    m_cardPack->Setup(m_item->Pack);
    m_purchaseButtons->Sell(m_item, {.asksFirst = true, .paid = WhileAlive(this, [this] { ClosePopup(); })});
    // Only a flexible pack above tier 0 gets the particles.
    m_particlesImage->Owner().SetActive(m_item->Pack->IsFlexiblePack() && m_item->Tier() > 0);
    m_particlesImage->SetColor(UIUtils::GetTierColour(m_item->Tier()));
    m_rebuyPromptText->SetText(Localisation::LocaliseFormat("PACK_OPENING_BUY_AGAIN", m_item->Pack->Name()));
    m_afterwardsText->SetText(
        Localisation::Localise(m_item->Price().isRealMoney ? "PACK_AFTERWARDS_REAL_MONEY" : "PACK_AFTERWARDS"));
}

void UIPackRebuyConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::Inventory_UpdatedPlayerInventory}, &UIPackRebuyConfirmationPopup::OnInventoryUpdated);
}

void UIPackRebuyConfirmationPopup::OnInventoryUpdated() {
    // The item is null if the popup was opened without one, and OnRefreshContent has then left
    // early.
    if (m_item && IsUnaffordableItemOnlyPurchase(*m_item)) {
        ClosePopup();
    }
}

void UIPackRebuyConfirmationPopup::OnPopupClick() {
    // Set before closing, so that whoever is told of the closing can already read it. It stays
    // false when the popup closes after a payment or for lack of items.
    m_wasPopupClosedByUser = true;
    ClosePopup();
}

}  // namespace gridlane
