/*
 * Takes a match from setting cards against races, through each race and its result, to the final
 * score and the prizes. Screens call in with themselves as argument, and the methods read the
 * state of play from the shared match engine rather than keep their own. Each race passes an intro
 * that selects the card and loads the track, the race itself, and a results screen that is first
 * filled and then animated. The exit screen works out the stars and decides whether prizes may be
 * picked. The two methods that lead back from the exit and prize screens test what is selected in
 * a fixed order, and that order decides where the player lands.
 */
#include "features/match_flow/modes/match_controller.h"

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "features/match_flow/way_out.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "match/engine/match_bonus.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_record.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(MatchController)

namespace {
// The constant exists for its initialiser, which registers the type at program start.
const bool s_registered = ModuleTable::Register<MatchController>();
}

// ---- Setting a card against each race

void MatchController::RefreshUI(UIChallengeCardPickScreenBase& screen) {
    bool isFirstMatch = m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch);
    if (isFirstMatch) {
        screen.SetTitleLabelText(Localisation::Localise("LOCATION_MONACO"));
    }
    screen.SetActiveRefreshButton(isFirstMatch);
    // TakeShowQuitButton stands on the left so that it is called in the first match as well; with
    // the operands swapped, && would skip it. The first match can't be quit from here.
    screen.SetQuitButtonActive(screen.TakeShowQuitButton() && !isFirstMatch);
}

void MatchController::OnQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    LeaveBrokenMatch(*m_screenManager);
}

void MatchController::ResolveMatch(UIQuickChallengeCardPickScreen&) {
    // The races start at once here, with no request to a server. GameModeController overrides this
    // to let the mode resolve the match first.
    StartRaces();
}

void MatchController::StartRaces() {
    Route(UIEventCode::Hand_SetMode, HandMode::Locked);
    Route(UIEventCode::BottomBar_Hide);
    // The screen receives this controller, so its refresh comes back to the RefreshUI below.
    m_screenManager->Show<UIRaceScenarioIntroScreen>(this);
}

// ---- Each race

void MatchController::RefreshUI(UIRaceScenarioIntroScreen&) {
    int race = m_matchEngine->CurrentChallengeID();
    // Cards are stored by hand slot, while races are counted in playing order, so the slot must be
    // looked up. If the card in slot 3 was set against race 0, the lookup for race 0 gives 3, and
    // that card is selected. Without a card for this race nothing is selected, but the track is
    // still loaded.
    if (int slot = m_matchEngine->PlayerHand()->GetIndexOfPlayOrder(race); slot != Hand::kInvalidIndex) {
        constexpr bool kBroadcastCardsPlayed = false;
        m_matchEngine->SelectCardForChallenge(slot, race, kBroadcastCardsPlayed);
    }
    // There is no challenge when no match is selected, and then no track is requested.
    if (CurrentChallenge()) {
        Route(UIEventCode::Track_Load, CurrentChallenge());
    }
}

void MatchController::RefreshUI(UIRaceScenarioScreen& screen) {
    screen.PrepareRound();
}

void MatchController::RefreshUI(UIChallengeResultsScreen& screen) {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    // Without a result the screen is left untouched; OnHasTransitionedIn makes the same test.
    if (!result) {
        return;
    }
    Ref<MatchResolver> score = m_matchEngine->CurrentMatchResolver();
    int race = m_matchEngine->CurrentChallengeID();
    result->SendAnalytics(m_matchEngine->SelectedMatch().Get(), *score, race);

    // The bars get their starting state here, before the screen is visible, because
    // OnHasTransitionedIn then animates them from it.
    screen.SetStarBarsInitialStates(score.As<HighestScoreMatchResolver>(), race, GetStartPoints());
    screen.SetupResult(*result);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);
}

void MatchController::OnHasTransitionedIn(UIChallengeResultsScreen& screen) {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    if (!result) {
        return;
    }
    // Works on the result that RefreshUI has already put on the screen, so that call must come
    // first. Car1 is the player's side: the same value earns stars on the exit screen.
    screen.ShowButtons(result->m_winner);
    const MatchResolver& score = *m_matchEngine->CurrentMatchResolver();
    screen.DoAnimateScores(*result, score);
    // A bonus counts only in matches decided by the highest score. In others the multiplier passed
    // on is 0, even if the race would have earned one.
    bool hasBonus = score.Type() == MatchType::HighestScore && DoApplyBonusPoints();
    screen.DoAnimateStars(StarBarMove::Of(score, hasBonus ? GetBonusPointMultiplier() : 0),
                          result->m_winner == ChallengeWinner::Car1, GetStartPoints());
}

// Only answers whether the current race earned the bonus; it changes no score. Without a result
// the answer is no.
bool MatchController::DoApplyBonusPoints() const {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    return result && MatchBonus::OfGroup(GetBonusGroupId(), GetBonusPointMultiplier()).IsEarnedBy(*result);
}

void MatchController::OnSkipMatchPopupYes(UIChallengeResultsScreen& screen) {
    constexpr bool kUseServerResults = true;
    m_matchEngine->SkipMatch(kUseServerResults);
    // A skipped match ends by the same route as one that was played out.
    OnDelayedMatchFinishedSwitchScreen(screen);
}

/// Also called when the player skips the rest, so that a boss says goodbye either way.
void MatchController::OnDelayedMatchFinishedSwitchScreen(UIChallengeResultsScreen& screen) {
    screen.CheckForBossBeatenTutorialStory(m_matchEngine->SelectedMatch().Get());
    m_screenManager->Show<UIChallengeExitMatchScreen>(this);
}

// ---- The end of the match

StarPoints MatchController::GetStartPoints() const {
    if (std::shared_ptr<MatchPrizeRecord> board = m_matchEngine->SelectedMatchPrizeRecord()) {
        return board->StarPoints();
    }
    // The match with lent cars has stars, but no prize board.
    return m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch) ? StarPoints(std::vector{0, 150, 250})
                                                                        : std::nullopt;
}

// Doesn't check who won. In the first match, which has no board, any score difference gives the
// full number of stars, so callers must make sure of the win themselves.
int MatchController::GetStarAwardForScore(int scoreDifference) const {
    if (std::shared_ptr<MatchPrizeRecord> board = m_matchEngine->SelectedMatchPrizeRecord()) {
        return board->GetStarAwardForScore(scoreDifference);
    }
    return m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch) ? PlayerMatchState::kNumStarsPerMatch : 0;
}

void MatchController::RefreshUI(UIChallengeExitMatchScreen& screen) {
    MatchResolver& score = *m_matchEngine->CurrentMatchResolver();
    SendMatchResultAnalytic(score);
    // The winner is tested before the lead is used, so a lost match gives 0 stars, even in the
    // first match, where GetStarAwardForScore would give them all.
    int stars = score.Winner() == ChallengeWinner::Car1 ? GetStarAwardForScore(score.PlayerLead()) : 0;
    screen.SetupResult(score, stars, GetStartPoints());
    // A mode may replace this last step. GameModeController makes it empty, so there neither the
    // prize pick nor a new location is set unless the mode does so itself.
    OnChallengeExitMatchScreenRefreshUI(screen);
}

void MatchController::OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) {
    // The answer is stored on the screen, and OnChallengeExitMatchScreenSwitchToPrevScreen reads
    // it back from there when the player moves on.
    screen.SetPrizePickAllowed(IsPrizePickAllowed());
    screen.ShowNewLocation();
}

bool MatchController::IsPrizePickAllowed() const {
    std::shared_ptr<MatchPrizeRecord> board = m_matchEngine->SelectedMatchPrizeRecord();
    // A win alone isn't enough: there must be a prize board with something left on it. The first
    // match with lent cars has no board, so it offers no pick.
    return m_matchEngine->CurrentMatchResolver()->Winner() == ChallengeWinner::Car1 && board &&
           !board->AllPrizesClaimed();
}

void MatchController::OnSwitchPrevScreen(UIChallengeExitMatchScreen& screen) {
    screen.ResetStarBarState();
    OnChallengeExitMatchScreenSwitchToPrevScreen(screen);
}

void MatchController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) {
    // The order matters. An event comes before the prizes, so it leads to its leaderboard even if
    // a pick is allowed. Prizes come before the ladder, or a ladder's prizes would be passed over.
    // The upgrade lesson is asked about only when a match is selected and nothing else applies,
    // because asking may start it.
    if (m_matchEngine->SelectedEvent()) {
        ShowScreenOrHome(*m_screenManager, "EventLeaderboardScreen");
    } else if (screen.IsPrizePickAllowed()) {
        m_screenManager->Show<UICardAwardScreen>(this);
    } else if (m_matchEngine->SelectedLadder()) {
        ShowScreenOrHome(*m_screenManager, "DungeonLadderMatchScreen");
    } else if (!m_matchEngine->SelectedMatch()) {
        LeaveBrokenMatch(*m_screenManager);
    } else if (TeachUpgradingAfterDefeat()) {
        m_screenManager->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::PickingForMatch);
    } else {
        ShowScreenOrHome(*m_screenManager, "PickMatchScreen", m_matchEngine->SelectedMatch());
    }
}

// More than a question: when it returns true, it has already started the upgrade story and sent
// the analytics event, so it must be called only when the garage is shown next. It applies after a
// defeat, if the story isn't completed, the player owns no upgraded car and at least one car in
// the hand needs no service. With four cars that require service and one that doesn't, the lesson
// still starts.
bool MatchController::TeachUpgradingAfterDefeat() const {
    // Empty places in the hand are null, so the pointer is tested before the card is asked.
    auto mayBeUpgraded = [](const std::shared_ptr<CardRecord>& card) { return card && !card->RequiresService(); };
    if (m_matchEngine->CurrentMatchResolver()->Winner() != ChallengeWinner::Car2 ||
        m_tutorialManager->IsStoryCompleted(TutorialStory::FirstUpgradeCard) ||
        m_playerDeckService->ContainsCardsThatAreUpgraded() ||
        std::ranges::none_of(HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()), mayBeUpgraded)) {
        return false;
    }
    Route(UIEventCode::Tutorial_StartStoryConditional, TutorialStory::FirstUpgradeCard);
    Route(AnalyticsEventCode::Flow_UpgradingStart);
    return true;
}

// ---- The prizes

void MatchController::RefreshUI(UICardAwardScreen& screen) {
    const auto* match = m_matchEngine->SelectedMatch().As<const MatchData>();
    if (const LocationData* location = m_matchEngine->SelectedLocation(); match && location) {
        // IndexOfMatch counts from 0 and the label from 1, so the match at index 2 of a location
        // is shown as that location's name followed by 3.
        screen.SetMatchLabelText(Format("{0} {1}", location->Name(), location->IndexOfMatch(match->Guid()) + 1));
    } else if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        // Events and ladders have no numbered matches, so their own name is shown. If none of
        // these is selected, the label keeps its text.
        screen.SetMatchLabelText(event->m_eventData.m_name);
    } else if (std::shared_ptr<LadderGL> ladder = m_matchEngine->SelectedLadder()) {
        screen.SetMatchLabelText(ladder->m_ladderData.m_name);
    }
    screen.ShowBars();
}

std::shared_ptr<MatchPrizeRecord> MatchController::GetMatchPrizeRecord() {
    return m_matchEngine->SelectedMatchPrizeRecord();
}

int MatchController::GetNumberOfPicks() {
    // The winner isn't checked here. The exit screen opens the prizes only if IsPrizePickAllowed
    // found a win, which keeps the lead meaningful.
    return GetStarAwardForScore(m_matchEngine->CurrentMatchResolver()->PlayerLead());
}

int MatchController::GetNumberOfPrizesUnclaimed() {
    std::shared_ptr<MatchPrizeRecord> board = GetMatchPrizeRecord();
    // No board counts as nothing left to claim.
    return board ? board->GetNumPrizesUnclaimed() : 0;
}

void MatchController::OnSwitchToPrevScreen(UICardAwardScreen& screen) {
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    const LocationData* location = m_matchEngine->SelectedLocation();
    // A newly unlocked location takes precedence over the list of matches, so that the player sees
    // it first. Outside a location the history isn't asked.
    if (location && Game::Find<ISinglePlayerMatchHistoryService>()->RecentUnlockedLocation()) {
        ShowScreenOrHome(*m_screenManager, "PickLocationScreen", location);
    } else if (Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch()) {
        // With picks still outstanding the list opens without a match passed to it; otherwise it
        // receives the match just played.
        ShowScreenOrHome(*m_screenManager, "PickMatchScreen",
                         screen.IsOutstandingPrizePicks() ? Param() : Param(match));
    } else if (m_matchEngine->SelectedLadder()) {
        ShowScreenOrHome(*m_screenManager, "DungeonLadderMatchScreen");
    } else if (event && Game::ServerTime() <= event->m_eventData.m_endDateTime) {
        // The server's clock decides whether the event is still running, and the end time itself
        // still counts. After that the player gets the list of event matches instead.
        screen.EnterEventMode(event->m_eventData.m_eventId);
    } else if (event) {
        ShowScreenOrHome(*m_screenManager, "PickEventMatchScreen", event);
    } else {
        // No location, match, ladder or event gives a place to return to, as can happen when the
        // mode ended while this screen was open.
        LeaveBrokenMatch(*m_screenManager);
    }
}

}  // namespace gridlane
