/*
 * Leads from the deck screen to the popup of held cards and explains them there. The popup's
 * overlay sets up its listeners while transitioning in; its script then claims the second match's
 * pack if no cards are held and that story has started, tells three messages, and either offers
 * one card's keep button or completes the story. Once the button is offered, completion comes from
 * the event for a kept card and not from the script.
 */
#include "features/onboarding/tutorial/card_care/holding_pool_overlays.h"

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/tutorial_manager.h"
#include "network/records/campaign_records.h"
#include "network/requests/store_requests.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenHoldingPoolTutorialOverlay)
DESCRIBED(UIHeldCardsPopupHoldingPoolTutorialOverlay)

namespace {

/// The cars of the second pack may have expired. A repeated claim brings the convertible back.
Routine ClaimSecondMatchPack() {
    Game::SetRequestContext(RequestAnalyticsContext::CardPack, GUID::Invalid.ToString(), "SecondMatchPack");
    Reply claim = Game::Find<IGenericNetworkRequestHandler>()->Ask(ClaimSecondMatchPackRequest{});
    AWAIT(claim);
    // A failed claim changes nothing here. The caller then finds the pool still empty and takes
    // the story back.
    if (!claim) {
        co_return;
    }
    CardRecordList cards = CardDataUtils::CardRecordListFromDtoConvertion(*claim->newCards);
    // Cards are put on hold in ascending order of rating: ratings of 40, 25 and 31 are routed as
    // 25, 31, 40.
    std::ranges::sort(cards, {}, [](const auto& card) { return card->CardData().HandRating(); });
    for (const std::shared_ptr<CardRecord>& card : cards) {
        Route(UIEventCode::Card_Hold, card);
    }
    if (claim->ftueProgress) {
        Route(GameEventCode::Network_ReceivedTutorialProgress, claim->ftueProgress);
    }
    for (const auto& location : *claim->campaignProgress) {
        Route(GameEventCode::Network_ReceivedCampaignProgressLocation, location);
    }
}

}  // namespace

Routine UIPickPlayerDeckScreenHoldingPoolTutorialOverlay::Script() {
    FoldPreviewAway(*ParentScreen());
    OfferTap(0, [this] { m_screenManager->Open<UIHeldCardsPopup>(); });
    co_return;
}

void UIHeldCardsPopupHoldingPoolTutorialOverlay::OnWillTransitionIn() {
    TutorialOverlayBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerDeck_HeldCardKept}, &UIHeldCardsPopupHoldingPoolTutorialOverlay::OnHeldCardKept);
    // An expired card starts the script over, so that it checks the pool afresh and doesn't go on
    // explaining cards that are gone.
    Listen({GameEventCode::PlayerDeck_HeldCardExpired}, &UIHeldCardsPopupHoldingPoolTutorialOverlay::Restart);
}

Routine UIHeldCardsPopupHoldingPoolTutorialOverlay::Script() {
    enum { kWonCars, kTheyExpire, kKeepOrSell, kKeepConvertible };
    // A lambda and not a stored result, because the claim below can refill the pool between the
    // two checks.
    auto haveExpired = [] { return Game::Find<IPlayerDeckService>()->HeldCards().empty(); };
    if (haveExpired() && m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        AWAIT(ClaimSecondMatchPack());
    }
    if (haveExpired()) {
        Game::TutorialManager()->TakeBack(LastStory());  // the next car that is won tells it again
        co_return;
    }
    for (int message : {kWonCars, kTheyExpire, kKeepOrSell}) {
        AWAIT(Tell(message));
    }
    Ref<UICard> convertible;
    Parent<UIHeldCardsPopup>().QueryHeldCardGridCards([&](UICard& face) {
        // A face that doesn't match puts the earlier find back, so a later face can't erase it. If
        // two faces match, the last one is used.
        convertible = face.CardData()->Guid() == m_secondMatchCardGuid ? &face : convertible.Get();
    });
    if (convertible && m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        // The search for the button starts from the grid entry around this card, so that it
        // doesn't find the button of another entry.
        Ref<SceneObject> column = convertible->Owner().FindAbove<UIGridEntry>(Inactive::Include)->Owner();
        OfferTap(
            kKeepConvertible, [convertible] { Route(UIEventCode::HeldCard_Keep, convertible); },
            column->FindDescendant("KeepButton", Inactive::Skip));
        co_return;
    }
    // Reached when the card isn't among the held ones or the second match's story hasn't started.
    // There is nothing to tap then, so telling the messages is enough.
    AWAIT(TakeMessageOut());
    Complete();
    Route(AnalyticsEventCode::Flow_HoldingPoolEnd);
}

// The listener is active from the transition on and doesn't look at which card was kept, so
// keeping another card, or keeping one while messages are still being told, completes the story as
// well.
void UIHeldCardsPopupHoldingPoolTutorialOverlay::OnHeldCardKept() {
    auto& popup = Parent<UIHeldCardsPopup>();
    Complete();
    Route(AnalyticsEventCode::Flow_HoldingPoolEnd);
    popup.ClosePopup();
}

}  // namespace gridlane
