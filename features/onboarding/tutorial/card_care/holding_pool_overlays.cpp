#include "features/onboarding/tutorial/card_care/holding_pool_overlays.h"

#include "cards/card_data.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/onboarding/guides/hand_screen.h"
#include "features/onboarding/tutorial/opening/second_match_overlays.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenHoldingPoolTutorialOverlay)
DESCRIBED(UIHeldCardsPopupHoldingPoolTutorialOverlay)

Routine UIPickPlayerDeckScreenHoldingPoolTutorialOverlay::Script() {
    FoldPreviewAway(*ParentScreen());
    if (m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch) &&
        Game::Find<IPlayerDeckService>()->HeldCards().empty()) {
        AWAIT(ClaimSecondMatchPack());  // its cars have expired while the game was running
    }
    OfferTap(0, [this] { m_screenManager->Open<UIHeldCardsPopup>(); });
    co_return;
}

Routine UIHeldCardsPopupHoldingPoolTutorialOverlay::Script() {
    enum { kWonCars, kTheyExpire, kKeepOrSell, kKeepConvertible };
    Listen({GameEventCode::PlayerDeck_HeldCardKept}, &UIHeldCardsPopupHoldingPoolTutorialOverlay::OnHeldCardKept);
    for (int message : {kWonCars, kTheyExpire, kKeepOrSell}) {
        AWAIT(Tell(message));
    }
    Ref<UICard> convertible;
    Parent<UIHeldCardsPopup>().QueryHeldCardGridCards([&](UICard& face) {
        convertible = face.CardData()->Guid() == m_secondMatchCardGuid ? &face : convertible.Get();
    });
    if (convertible && m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        Ref<SceneObject> column = convertible->Owner().FindAbove<UIGridEntry>(Inactive::Include)->Owner();
        OfferTap(
            kKeepConvertible, [convertible] { Route(UIEventCode::HeldCard_Keep, convertible); },
            column->FindDescendant("KeepButton", Inactive::Skip));
        co_return;
    }
    AWAIT(TakeMessageOut());
    Complete();
    Route(AnalyticsEventCode::Flow_HoldingPoolEnd);
}

void UIHeldCardsPopupHoldingPoolTutorialOverlay::OnHeldCardKept() {
    auto& popup = Parent<UIHeldCardsPopup>();
    Complete();
    Route(AnalyticsEventCode::Flow_HoldingPoolEnd);
    popup.ClosePopup();
}

}  // namespace gridlane
