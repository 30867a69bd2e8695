/*
 * Leads the player from picking a hand to seeing why a race was won, and hands over to the derived
 * mode wherever modes differ. The garage screen calls in first: its refresh resets the match
 * engine, CanPlayMatch then checks the hand held there, and the mode's SetupMatch starts the
 * match. ResolveMatch starts a timer before the mode resolves the match. On the results screen the
 * base class does its work first, then m_raceResultsController adds the explanation. Two feature
 * switches decide in the constructor which helpers exist, so later code must allow for their
 * absence.
 */
#include "features/match_flow/modes/game_mode_controller.h"

#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "features/analytics/screen_transition_time.h"
#include "features/garage/hand_check.h"
#include "features/garage/random_hand.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "features/match_flow/race_results_controller.h"
#include "features/match_flow/screens/ui_challenge_card_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "match/engine/random_hand_generator.h"
#include "match/results/challenge_result.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(GameModeController)

GameModeController::GameModeController(GameModeManager& modeManager, IDependencyInjector& injector)
    : m_modeManager(modeManager) {
    if (FeatureSetManager::RaceResultsUpdate()) {
        m_raceResultsController = std::make_shared<RaceResultsController>();
    }
    if (FeatureSetManager::HandSelect()) {
        auto generator = std::make_shared<RandomHandGenerator>();
        // Injection needs the concrete object, so it comes before the generator is stored under
        // its interface type.
        injector.Inject(*generator);
        m_randomHandGenerator = generator;
    }
}

void GameModeController::Dispose() {
    // The flag is set first, so callbacks wrapped by WhileInMode do nothing from here on. The
    // exchange empties the member, so a second call finds no timer to dispose of.
    m_isDisposed = true;
    if (auto timer = std::exchange(m_simulationScreenTransitionAnalyticsService, nullptr)) {
        timer->Dispose();
    }
}

// ---- Picking the hand

void GameModeController::RefreshUI(IPickPlayerDeckScreen& screen) {
    m_matchEngine->ResetMatch();
    if (FeatureSetManager::HandSelect()) {
        // The screen may outlive this controller, hence WhileAlive. GetRandomHand is virtual, so
        // the button reaches a mode's own version where there is one.
        screen.SetRandomHandRequestCallback(WhileAlive(this, &GameModeController::GetRandomHand));
    }
    screen.SetMode(PickPlayerDeckMode::PickingForMatch);
    screen.SetActiveCardDeckGridDragTarget(true);
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
    Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    Route(UIEventCode::BottomBar_ShowHandLevel, true);
    Route(UIEventCode::BottomBar_ShowHandNextButton, true);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::CardFilterQuery_SwitchToMyCars, m_localisationService->Localise("BOTTOM_BAR_MY_CARS"));
}

CardRecordList GameModeController::GetCurrentHand() {
    // This is the remembered hand, not the one in the match engine, which RefreshUI has just
    // reset. Empty places are null.
    return m_modeManager->LoadHand(*m_playerDeckService);
}

int GameModeController::HandRatingLimit() const {
    return MatchUtils::GetVisualTargetRQ(*m_matchEngine, *m_playerLevelService);
}

void GameModeController::GetRandomHand() {
    SetRandomHand(HandRatingLimit());
}

// Runs the checks from general to specific and stops at the first that fails, so the player sees
// one reason at a time. A hand that is both incomplete and unfit to race is reported only as
// incomplete. An empty string means that a check has passed; the mode's own rules are asked last
// and can therefore rely on a full, fit hand.
bool GameModeController::CanPlayMatch(IPickPlayerDeckScreen& screen) {
    HandCheck check(*m_matchEngine, m_playerLevelService->Level());
    std::string reason = check.WhyIncomplete();
    if (reason.empty()) {
        reason = check.WhyUnfitToRace();
    }
    if (!reason.empty()) {
        m_screenManager->ShowMessage(reason);
        return false;
    }
    return OnPickPlayerDeckScreenCanPlayMatch(screen);
}

void GameModeController::ShowHandAboveMaxRatingReason() const {
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::FirstTimeRaceQuotaExceeded)) {
        // The story takes the place of the message; the code below runs only once the story is
        // completed.
        Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::FirstTimeRaceQuotaExceeded);
        return;
    }
    HandCheck check(*m_matchEngine, m_playerLevelService->Level());
    std::string reason = check.WhatTheMatchAsksOfTheRating();
    // An empty reason means that the match asks nothing of the rating, so the limit must come from
    // the player's level.
    m_screenManager->ShowMessage(reason.empty() ? check.WhatTheLevelAllows() : reason);
}

bool GameModeController::MeetsRequirements(const MatchEligibilityGroup* requirements) const {
    if (!requirements) {
        return true;
    }
    MatchEligibilityList failed =
        requirements->FailedRequirements(HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()));
    // This is called even when nothing failed, so the helper has to accept an empty list.
    MatchEligibilityUtils::ShowDefaultNotEligibleReason(failed, *m_screenManager, *m_localisationService);
    return failed.empty();
}

// ---- Setting a card against each race

void GameModeController::RefreshUI(UIChallengeCardPickScreenBase& screen) {
    // The mode goes first, so the refresh button set below overrides whatever the mode chose for
    // it. MatchController's version isn't called: it would show that button during the first
    // match, whereas here it appears only after that match's story is completed.
    OnQuickChallengeCardPickScreenRefreshUI(screen);
    screen.SetActiveRefreshButton(m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch));
}

void GameModeController::OnQuitButtonClicked(UIChallengeCardPickScreenBase& screen) {
    PlaySound(SoundClipName::ButtonBack);
    OnQuickChallengeCardPickScreenQuitButtonClicked(screen);
}

void GameModeController::KeepGarageAsLeft() const {
    m_screenManager->Get<UIPickPlayerDeckScreen>()->StayAsLeft();
}

void GameModeController::ResolveMatch(UIQuickChallengeCardPickScreen& screen) {
    // The timer must run before DoResolveMatch sends the request, so that the wait for the server
    // counts towards the transition. Each match gets a new timer.
    m_simulationScreenTransitionAnalyticsService = std::make_shared<ScreenTransitionTimeAnalyticsService>(
        m_analyticsService, "SimulationStart", typeid(UIRaceScenarioScreen));
    m_simulationScreenTransitionAnalyticsService->StartTimer();
    DoResolveMatch(screen);
}

// ---- Each race

void GameModeController::RefreshUI(UIChallengeResultsScreen& screen) {
    MatchController::RefreshUI(screen);
    // The result is null when no match is selected. The base copes with that by itself, but the
    // explanation below dereferences the result.
    if (std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
        result && ExplainsResults()) {
        screen.SetWinnerUIElements(result->m_winner);
        m_raceResultsController->SetChallengeResult(*result);
        m_raceResultsController->RefreshUI(screen);
    }
}

void GameModeController::OnHasTransitionedIn(UIChallengeResultsScreen& screen) {
    MatchController::OnHasTransitionedIn(screen);
    // The content sent here was filled in by RefreshUI, which must have run for the same result.
    // The card screen is looked up only if it exists.
    if (m_matchEngine->CurrentChallengeResult() && ExplainsResults() && m_screenManager->Has<UIChallengeCardScreen>()) {
        m_screenManager->Get<UIChallengeCardScreen>()->BroadcastOnRefreshContent(m_raceResultsController);
    }
}

bool GameModeController::ExplainsResults() const {
    // The switch is asked again here, but the helper was made only if it was on at construction.
    // Testing the pointer too prevents a null dereference if the switch has been turned on since.
    return FeatureSetManager::RaceResultsUpdate() && m_raceResultsController;
}

}  // namespace gridlane
