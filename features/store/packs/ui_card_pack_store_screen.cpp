/*
 * Decides what a selected pack leads to: free packs and claimable lock boxes are bought at once,
 * other packs open a popup, and a tutorial's pack is claimed from the server and opened on this
 * screen. Only that last way uses m_cardPackData. ChooseTutorialPack sets it, Reveal reads it once
 * the server has answered, and EndOpening clears it. While it is set, new choices are ignored.
 * Leaving the screen clears it early, so whatever runs after the reply has to check it again.
 */
#include "features/store/packs/ui_card_pack_store_screen.h"

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "cards/packs/i_pack_offer.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/analytics/request_analytics_context.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/reply.h"
#include "contracts/onboarding/tutorial_story.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/guid.h"
#include "features/store/offers/offer_analytics.h"
#include "features/store/offers/offer_data.h"
#include "features/store/offers/popups/ui_offer_popups.h"
#include "features/store/opening/ui_pack_opening_room.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/packs/ui_card_pack.h"
#include "features/store/packs/ui_card_pack_grid.h"
#include "features/store/packs/ui_card_pack_purchase_popup.h"
#include "features/store/purchase/pack_purchase.h"
#include "features/store/purchase/store_item.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/store_requests.h"
#include "player/inventory/inventory_analytics.h"

namespace gridlane {

DESCRIBED(UICardPackStoreScreen)

void UICardPackStoreScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    m_room->Revealed.Add(this, [](int tier) { Route(UIEventCode::CardPack_CardReveal, tier); });
    m_room->Closing.Add(this, [] { Route(UIEventCode::CardPack_Closing); });
    // Undoes what Reveal did to the screen: the top bar comes back, and EndOpening unlocks the
    // grid and allows the next choice.
    m_room->Closed.Add(this, [this] {
        Route(UIEventCode::CardPack_Closed);
        Route(UIEventCode::TopBar_Show);
        EndOpening();
    });
}

// A pack of 5 cards with a multiplier of 2 counts as 10. Packs that are bought through Buy or a
// popup never set m_cardPackData, so the result stays 0 for them.
int UICardPackStoreScreen::GetNumCardsInCurrentPack() const {
    return m_cardPackData ? m_cardPackData->Quantity() * m_cardPackData->Multiplier() : 0;
}

bool UICardPackStoreScreen::ReadyForTransitionIn() const {
    return m_cardPackGrid->HasBeenPopulated();
}

void UICardPackStoreScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
}

void UICardPackStoreScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::CardPack_Selected}, &UICardPackStoreScreen::OnCardPackSelected);
    Route(AnalyticsEventCode::Generic_Event, "PackStore.View");
}

void UICardPackStoreScreen::OnWillTransitionOut() {
    // The claim may still be waiting for its reply here. Because EndOpening clears the pack, a
    // late reply makes Reveal put the cards into the deck instead of opening the room on a screen
    // that is going away.
    if (CardPackOpeningInProgress()) {
        m_room->Leave();
        Route(UIEventCode::CardPack_Closing);
        EndOpening();
    }
    ScreenBase::OnWillTransitionOut();
}

// ---- Choosing

void UICardPackStoreScreen::OnCardPackSelected(const Param& parameter) {
    // The event comes with one of two parameters: a tile of the grid, or the bare pack data, which
    // is accepted only while a tutorial runs. In a tutorial the tiles themselves do nothing.
    bool inTutorial = m_cardPackGrid->AreTutorialsRunning();
    if (const auto* tile = parameter.As<UICardPack>()) {
        if (inTutorial || !tile->Pack() || CardPackOpeningInProgress()) {
            return;
        }
        if (tile->Offer()) {
            ChooseOffer(tile->Pack(), tile->Offer());
        } else {
            ChoosePack(tile->Pack());
        }
    } else if (!parameter.As<CardPackData>()) {
        DebugUtils::LogError(this, "UICardPackStoreScreen:OnCardPackSelected expected to receive a UICardPack!");
    } else if (inTutorial) {
        ChooseTutorialPack(parameter.Share<CardPackData>());
    } else {
        DebugUtils::LogError(this,
                             "UICardPackStoreScreen:OnCardPackSelected expects to receive a CardPackData only when "
                             "FirstHand or SecondMatch is started!");
    }
}

void UICardPackStoreScreen::ChooseOffer(const std::shared_ptr<CardPackData>& pack,
                                        const std::shared_ptr<OfferData>& offer) {
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<OfferViewedAnalytic>(*offer, OfferViewedAnalytic::kOfferViewLocation_Store));
    // A lock box that can't be claimed yet must not reach the sale popup, even if its pack is
    // flexible. The second condition therefore excludes lock boxes again, and they fall through to
    // the offer's own popup.
    if (offer->OfferType == OfferData::Type::LockBox && m_playerOfferService->CanOfferBeClaimed(*offer)) {
        Buy(pack, offer);
    } else if (offer->OfferType != OfferData::Type::LockBox && pack->IsFlexiblePack()) {
        CardPackPopupPurchaseControllerFactory::OpenSale(pack, offer, "Store");
    } else {
        UIOfferPopupBase::Open(offer);
    }
}

void UICardPackStoreScreen::ChoosePack(const std::shared_ptr<CardPackData>& pack) {
    // Being free is tested first, so a free flexible pack is bought without a popup.
    if (CardPackUtils::IsFree(*pack)) {
        Buy(pack, nullptr);
    } else if (pack->IsFlexiblePack()) {
        CardPackPopupPurchaseControllerFactory::OpenSale(pack, nullptr, "Store");
    } else {
        m_screenManager->Open<UICardPackConfirmationPopup>(pack);
    }
}

/// For what costs nothing.
void UICardPackStoreScreen::Buy(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer) {
    // The purchase itself is left to whoever handles this event. Nothing is locked here, and
    // m_cardPackData stays as it is. The offer may be null.
    Route(GameEventCode::Store_StoreItemPurchaseAttempt,
          std::make_shared<PurchaseRequestPackage>(std::make_shared<StoreSingleItem>(pack, offer, "Store"),
                                                   CurrencyType::Free, false, ""));
}

// ---- The packs of the first lessons

void UICardPackStoreScreen::ChooseTutorialPack(const std::shared_ptr<CardPackData>& pack) {
    // A second selection during an opening would replace the pack that Reveal is about to show,
    // and would send another claim.
    if (CardPackOpeningInProgress()) {
        return;
    }
    // This has to be set before the routine starts, since Reveal takes a null pack as a sign that
    // the player has left.
    m_cardPackData = pack;
    bool isFirst = m_tutorialManager->IsStoryStarted(TutorialStory::FirstHand);
    Route(UIEventCode::CardPack_Get, CardPackGetData{pack, isFirst ? CurrencyType::Free : CurrencyType::Cash, "Store"});
    // Every story other than FirstHand ends up with the second claim, so a further tutorial pack
    // needs its own case here and in the currency above.
    StartRoutine(isFirst ? ClaimTutorialPack<ClaimStarterPackRequest>("StarterPack")
                         : ClaimTutorialPack<ClaimSecondMatchPackRequest>("SecondMatchPack"));
}

template <class R>
Routine UICardPackStoreScreen::ClaimTutorialPack(std::string name) {
    Game::SetRequestContext(RequestAnalyticsContext::CardPack, GUID::Invalid.ToString(), name);
    Reply claim = m_networkRequestHandler->Ask(R{});
    AWAIT(claim);
    // Nothing has been hidden, locked or opened at this point, so clearing the pack is enough to
    // let the player choose again.
    if (!claim) {
        EndOpening();
        co_return;
    }
    if (claim->ftueProgress) {
        Route(GameEventCode::Network_ReceivedTutorialProgress, claim->ftueProgress);
    }
    Reveal(PackPurchase::InOrderOfReveal(CardDataUtils::CardRecordListFromDtoConvertion(*claim->newCards)));
}

// Expects the cards in the order in which they are to appear. When the pack is gone, they are only
// added to the deck, without analytics or any change to the screen.
void UICardPackStoreScreen::Reveal(const CardRecordList& cards) {
    if (!m_cardPackData) {  // the player has left the store meanwhile
        PackPurchase::AddToDeck(cards);
        return;
    }
    // Sent for the whole pack before the first card shows, so the count doesn't depend on how far
    // the player gets.
    for (const std::shared_ptr<CardRecord>& card : cards) {
        Route(AnalyticsEventCode::Card_Get, CardGetData{m_cardPackData, "", &card->CardData(), ""});
    }
    InventoryUtils::TrySendInventoryGainAnalytics(m_cardPackData.get(), {}, "Store", *m_inventoryService, {});
    m_cardPackGrid->IsLocked = true;
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::CardPack_Opening);
    m_room->OpenPack(m_cardPackData, cards);
}

// Serves all three ends of an opening: a failed claim, a closed room, and leaving the screen
// midway.
void UICardPackStoreScreen::EndOpening() {
    m_cardPackData = nullptr;
    m_cardPackGrid->IsLocked = false;
}

}  // namespace gridlane
