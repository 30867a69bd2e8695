/*
 * Runs the scripted guidance that lies over the card info, upgrade and held-cards popups. A script
 * shows messages, waits for taps or for a popup to come and go, and sends the player's step on as
 * an event; listeners take the answers. The engine lesson spans two scripts: the one on the info
 * popup waits while the one on the upgrade popup runs above it. The latter completes the story
 * itself if its popup was opened unguided.
 */
#include "features/onboarding/tutorial/overlays/card_care_overlays.h"

#include "cards/card_record.h"
#include "cards/fuse_paths.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/onboarding/lesson_targets.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/slots/ui_held_cards_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

DESCRIBED(UICardInfoPopupFirstUpgradeCardTutorialOverlay)
DESCRIBED(UICardUpgradePopupFirstUpgradeCardTutorialOverlay)
DESCRIBED(UICardUpgradePopupFirstFuseCardTutorialOverlay)
DESCRIBED(UICardInfoPopupFirstServiceCardTutorialOverlay)
DESCRIBED(UIHeldCardsPopupHoldingPoolTutorialOverlay)

// ---- The first upgrades

Routine UICardInfoPopupFirstUpgradeCardTutorialOverlay::Script() {
    enum { kUpgradeIt, kLeave };
    auto& popup = Parent<UICardInfoPopup>();
    // Without the upgrade button there is nothing to point at, and a player who opened the card
    // alone is left to look at it freely.
    if (popup.IsUserOpenedUnguided() || !GuideTarget(LessonTarget::kUpgradeCardButton).Find()) {
        StandBack();
        co_return;
    }
    ShowMessage(kUpgradeIt, {});  // the popup's own button, which also tells the workshop about tokens
    AWAIT(Until([this] { return m_screenManager->TopPopup().As<UICardUpgradePopup>() != nullptr; }));
    // The message goes once the upgrade popup is on top, and touches here stay caught until this
    // popup has the focus again.
    Block();
    AWAIT(Until([this] { return m_screenManager->FocusedScreen() == ParentScreen(); }));
    AWAIT(AskForTap(kLeave));
    Complete();
    Route(AnalyticsEventCode::Flow_UpgradingEnd);
    popup.ClosePopup();
}

Routine UICardUpgradePopupFirstUpgradeCardTutorialOverlay::Script() {
    // Each engine step has a message of its own: with a maximum of 3 the steps use indexes 1 to 3,
    // kFinished is 4 and kLeave is 5. A new maximum shifts the last two.
    enum { kIntro, kFirstStep, kFinished = kFirstStep + UpgradeData::kMaxNumSubStages, kLeave };
    auto& popup = Parent<UICardUpgradePopup>();
    std::shared_ptr<CardRecord> card = popup.Owner().FindBelow<UICard>(Inactive::Include)->CardRecord();
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::PlayerCardUpgrades_CardUpgradeFailed},
           &UICardUpgradePopupFirstUpgradeCardTutorialOverlay::OnUpgradeAnswered);
    if (popup.IsUserOpenedUnguided()) {
        AWAIT(Tell(kIntro));
    }
    // Counting starts from the steps the engine already has: at sub-stage 1 the first request is
    // message 2, and at the maximum the loop is skipped.
    m_numUpgradesPerformed = card->GetUpgradeData(CardUpgradeType::Engine).m_subStageIndex;
    auto isFinished = [this] { return m_numUpgradesPerformed >= UpgradeData::kMaxNumSubStages; };
    // A refusal leaves the number of upgrades alone, so the same message comes again. The third
    // refusal or a missing engine button ends the loop, and kFinished is then left out.
    for (m_numRefusals = 0;
         !isFinished() && m_numRefusals < kMostRefusals && GuideTarget(LessonTarget::kEngineButton).Find();) {
        AWAIT(AskForTap(kFirstStep + m_numUpgradesPerformed));
        // Raised before the request goes out: set afterwards, it could overwrite an answer that
        // came at once, and the wait below would not end.
        m_isUpgradingCard = true;
        CardFuseUpgradeConfirmParams step{card, CardUpgradeType::Engine, "", {}, true};
        Route(UIEventCode::Card_Upgrade, Param::Of(step));
        AWAIT(Until([this] { return !m_isUpgradingCard; }));
    }
    if (isFinished()) {
        AWAIT(Tell(kFinished));
    }
    AWAIT(AskForTap(kLeave));
    if (popup.IsUserOpenedUnguided()) {
        Complete();
        Route(AnalyticsEventCode::Flow_UpgradingEnd);
    }
    popup.ClosePopup();
}

void UICardUpgradePopupFirstUpgradeCardTutorialOverlay::OnUpgradeAnswered(EnumValue code) {
    m_isUpgradingCard = false;
    ++(code == GameEventCode::PlayerCardUpgrades_CardUpgraded ? m_numUpgradesPerformed : m_numRefusals);
}

// ---- The first fuse and the first service

Routine UICardUpgradePopupFirstFuseCardTutorialOverlay::Script() {
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::CardUpgrade_Selected, UIEventCode::Card_FuseConfirm},
           &UICardUpgradePopupFirstFuseCardTutorialOverlay::OnPlayerActs);
    // The script ends here with the hint still up and touches free. The listener set above then
    // finishes the story.
    ShowMessage(0, {.touch = GuideTouch::Free, .dropOn = std::string_view("Fuse/Top/Slots")});
    co_return;
}

void UICardUpgradePopupFirstFuseCardTutorialOverlay::OnPlayerActs() {
    Complete();
    Route(AnalyticsEventCode::Flow_FuseEnd);
}

Routine UICardInfoPopupFirstServiceCardTutorialOverlay::Script() {
    auto& popup = Parent<UICardInfoPopup>();
    if (!popup.Card()->IsServiceCard()) {
        StandBack();
        co_return;
    }
    AWAIT(AskForTap(0));
    Route(UIEventCode::Card_Service, popup.Card());
    popup.ClosePopup();
}

// ---- The held cards

Routine UIHeldCardsPopupHoldingPoolTutorialOverlay::Script() {
    enum { kWonCars, kTheyExpire, kKeepOrSell, kKeepConvertible };
    Listen({GameEventCode::PlayerDeck_HeldCardKept}, &UIHeldCardsPopupHoldingPoolTutorialOverlay::OnHeldCardKept);
    for (int message : {kWonCars, kTheyExpire, kKeepOrSell}) {
        AWAIT(Tell(message));
    }
    Ref<UICard> convertible;
    // A face that doesn't match hands back the earlier find, so later cells can't lose it. Without
    // that card the result stays empty.
    Parent<UIHeldCardsPopup>().QueryHeldCardGridCards([&](UICard& face) {
        convertible = face.CardData()->Guid() == m_secondMatchCardGuid ? &face : convertible.Get();
    });
    if (convertible && m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        Ref<SceneObject> column = convertible->Owner().FindAbove<UIGridEntry>(Inactive::Include)->Owner();
        // OfferTap doesn't wait, so the script ends with the offer still up. The event for the
        // kept card then completes the story in OnHeldCardKept.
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
