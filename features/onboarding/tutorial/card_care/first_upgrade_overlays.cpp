/*
 * Leads the player from the deck screen through a card's popup to its upgrade popup, has engine
 * upgrades made there, and separately hints at fusing. The card popup's script follows the upgrade
 * popup by watching which popup is on top and which screen has the focus. IsUserOpenedUnguided
 * decides who completes the upgrade story: the upgrade popup if it was opened unguided, otherwise
 * the card popup on the way out. Results of upgrades arrive as events, which set the counters and
 * the flag that the upgrade script waits on.
 */
#include "features/onboarding/tutorial/card_care/first_upgrade_overlays.h"

#include "cards/card_record.h"
#include "cards/fuse_paths.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/lesson_targets.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/card_care/upgrade/ui_card_upgrade_popup.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/onboarding/guides/hand_screen.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {

DESCRIBED(UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay)
DESCRIBED(UICardInfoPopupFirstUpgradeCardTutorialOverlay)
DESCRIBED(UICardUpgradePopupFirstUpgradeCardTutorialOverlay)
DESCRIBED(UICardUpgradePopupFirstFuseCardTutorialOverlay)

Routine UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay::Script() {
    enum { kMatchLostMessageIndex, kPickCardMessageIndex };
    const auto& screen = Parent<UIPickPlayerDeckScreen>();
    FoldPreviewAway(screen);
    Ref<MatchResolver> lastMatch = m_matchEngine->CurrentMatchResolver();
    if (m_matchEngine->SelectedMatch() && lastMatch && lastMatch->Winner() == ChallengeWinner::Car2) {
        AWAIT(Tell(kMatchLostMessageIndex));
    }
    auto isReady = [](const std::shared_ptr<CardRecord>& card) { return card && !card->RequiresService(); };
    auto hasHand = [&] {
        return screen.IsPickingHand() &&
               std::ranges::any_of(HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()), isReady);
    };
    for (;;) {  // starts over whenever the player fills or empties the hand
        // The state is remembered before the wait, so the wait ends on a change in either
        // direction. The loop has no exit of its own; completing the story is left to the overlays
        // on the popups.
        bool pointsAtHand = hasHand();
        std::vector<Ref<UICardGridEntry>> cells = CellsOf(screen);
        auto ready = std::ranges::find_if(cells, isReady, &UICardGridEntry::CardRecord);
        // Points at the first ready card in the grid, but at nothing in particular if the hand
        // already has a ready card or the grid has none. The comparison with end() also guards the
        // dereference.
        ShowMessage(kPickCardMessageIndex,
                    {.target = pointsAtHand || ready == cells.end() ? GuideTarget() : (*ready)->Owner()});
        AWAIT(Until([&] { return hasHand() != pointsAtHand; }));
    }
}

Routine UICardInfoPopupFirstUpgradeCardTutorialOverlay::Script() {
    enum { kUpgradeIt, kLeave };
    auto& popup = Parent<UICardInfoPopup>();
    bool mayUpgrade =
        GuideTarget(LessonTarget::kUpgradeCardButton).Find() && !popup.Card()->CardRecord()->RequiresService();
    // Unguided visits are left alone here, because the upgrade popup's script then completes the
    // story itself.
    if (popup.IsUserOpenedUnguided() || !mayUpgrade) {
        StandBack();
        co_return;
    }
    ShowMessage(kUpgradeIt, {});  // by the popup's own button, which also tells the workshop about tokens
    // This wait has to come before the one for the focus: while the upgrade popup isn't open yet,
    // this popup may still have the focus, and the second wait would pass at once.
    AWAIT(Until([this] { return m_screenManager->TopPopup().As<UICardUpgradePopup>() != nullptr; }));
    Block();
    AWAIT(Until([this] { return m_screenManager->FocusedScreen() == ParentScreen(); }));
    AWAIT(AskForTap(kLeave));
    Complete();
    Route(AnalyticsEventCode::Flow_UpgradingEnd);
    popup.ClosePopup();
}

Routine UICardUpgradePopupFirstUpgradeCardTutorialOverlay::Script() {
    // The step messages lie between kIntro and kFinished, one for each sub-stage. With three
    // sub-stages they are 1 to 3, kFinished is 4 and kLeave is 5.
    enum { kIntro, kFirstStep, kFinished = kFirstStep + UpgradeData::kMaxNumSubStages, kLeave };
    auto& popup = Parent<UICardUpgradePopup>();
    std::shared_ptr<CardRecord> card = popup.Owner().FindBelow<UICard>(Inactive::Include)->CardRecord();
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded, GameEventCode::PlayerCardUpgrades_CardUpgradeFailed},
           &UICardUpgradePopupFirstUpgradeCardTutorialOverlay::OnUpgradeAnswered);
    if (popup.IsUserOpenedUnguided()) {
        AWAIT(Tell(kIntro));
    }
    // Starts from what the engine already has, so a card with one sub-stage done goes on with
    // message 1 + 1 = 2, the second step.
    m_numUpgradesPerformed = card->GetUpgradeData(CardUpgradeType::Engine).m_subStageIndex;
    auto isFinished = [this] { return m_numUpgradesPerformed >= UpgradeData::kMaxNumSubStages; };
    // Ends when all sub-stages are done, after kMostRefusals failures, or when the engine button
    // can't be found. A refusal repeats the same step, since only a success moves the message
    // index on.
    for (m_numRefusals = 0;
         !isFinished() && m_numRefusals < kMostRefusals && GuideTarget(LessonTarget::kEngineButton).Find();) {
        AWAIT(AskForTap(kFirstStep + m_numUpgradesPerformed));
        // Must be set before the request is routed. If the answer arrived during Route and the
        // flag were set afterwards, the wait below would never end.
        m_isUpgradingCard = true;
        CardFuseUpgradeConfirmParams step{card, CardUpgradeType::Engine, "", {}, true};
        Route(UIEventCode::Card_Upgrade, step);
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

// Both answers release the waiting script. The conditional yields the counter itself, not a copy,
// so the increment lands on the member that was chosen.
void UICardUpgradePopupFirstUpgradeCardTutorialOverlay::OnUpgradeAnswered(EnumValue code) {
    m_isUpgradingCard = false;
    ++(code == GameEventCode::PlayerCardUpgrades_CardUpgraded ? m_numUpgradesPerformed : m_numRefusals);
}

Routine UICardUpgradePopupFirstFuseCardTutorialOverlay::Script() {
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::CardUpgrade_Selected, UIEventCode::Card_FuseConfirm},
           &UICardUpgradePopupFirstFuseCardTutorialOverlay::OnPlayerActs);
    // The script ends without completing the story; OnPlayerActs does that on one of the events
    // listened for above.
    ShowMessage(0, {.touch = GuideTouch::Free, .dropOn = std::string_view("Fuse/Top/Slots")});
    co_return;
}

void UICardUpgradePopupFirstFuseCardTutorialOverlay::OnPlayerActs() {
    Complete();
    Route(AnalyticsEventCode::Flow_FuseEnd);
}

}  // namespace gridlane
