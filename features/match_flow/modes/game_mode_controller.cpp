#include "features/match_flow/modes/game_mode_controller.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/garage/hand_check.h"
#include "features/garage/random_hand.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "features/match_flow/race_results_controller.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_bonus.h"
#include "match/engine/match_resolver.h"
#include "match/engine/random_hand_generator.h"
#include "match/races/challenge_data.h"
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
        injector.Inject(*generator);
        m_randomHandGenerator = generator;
    }
}

void GameModeController::Dispose() {
    m_isDisposed = true;
    if (auto timer = std::exchange(m_simulationScreenTransitionAnalyticsService, nullptr)) {
        timer->Dispose();
    }
}

// ---- Picking the hand

void GameModeController::RefreshUI(IPickPlayerDeckScreen& screen) {
    m_matchEngine->ResetMatch();
    if (FeatureSetManager::HandSelect()) {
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
    return m_modeManager->LoadHand(*m_playerDeckService);
}

int GameModeController::HandRatingLimit() const {
    return m_playerLevelService->Level();
}

void GameModeController::GetRandomHand() {
    SetRandomHand(HandRatingLimit());
}

bool GameModeController::CanPlayMatch(IPickPlayerDeckScreen& screen) {
    HandCheck check(*m_matchEngine, m_playerLevelService->Level());
    std::string reason = check.WhyIncomplete();
    if (reason.empty()) {
        reason = check.WhyUnfitToRace();
    }
    if (!reason.empty()) {
        m_screenManager->OpenPopup("MessagePopup", reason);
        return false;
    }
    return OnPickPlayerDeckScreenCanPlayMatch(screen);
}

void GameModeController::RefuseRating(const std::string& reason) const {
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::FirstTimeRaceQuotaExceeded)) {
        m_screenManager->OpenPopup("MessagePopup", reason);
    } else {
        Route(UIEventCode::Tutorial_StartStoryConditionalImmediate, TutorialStory::FirstTimeRaceQuotaExceeded);
    }
}

bool GameModeController::MeetsRequirements(const MatchEligibilityGroup* requirements) const {
    if (!requirements) {
        return true;
    }
    MatchEligibilityList failed =
        requirements->FailedRequirements(HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()));
    MatchEligibilityUtils::ShowDefaultNotEligibleReason(failed, *m_screenManager, *m_localisationService);
    return failed.empty();
}

// ---- Setting a card against each race

void GameModeController::RefreshUI(UIChallengeCardPickScreenBase& screen) {
    OnQuickChallengeCardPickScreenRefreshUI(screen);
    if (auto* quick = dynamic_cast<UIQuickChallengeCardPickScreen*>(&screen)) {
        quick->SetActiveRefreshButton(m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch));
        quick->SetActiveDebugFillAllSlotsButton(false);
        quick->SetActiveDebugResolveMatchButton(false);
    }
    screen.SetActiveDebugBestScoreButton(false);
}

void GameModeController::OnQuitButtonClicked(UIChallengeCardPickScreenBase& screen) {
    PlaySound(SoundClipName::ButtonBack);
    OnQuickChallengeCardPickScreenQuitButtonClicked(screen);
}

void GameModeController::ResolveMatch(UIQuickChallengeCardPickScreen& screen) {
    m_simulationScreenTransitionAnalyticsService = std::make_shared<ScreenTransitionTimeAnalyticsService>(
        m_analyticsService, "SimulationStart", typeid(UIRaceScenarioScreen));
    m_simulationScreenTransitionAnalyticsService->StartTimer();
    DoResolveMatch(screen);
}

// ---- Each race

void GameModeController::RefreshUI(UIRaceScenarioIntroScreen&) {
    UIRaceScenarioIntroScreen::PrepareRound(*m_matchEngine);
}

void GameModeController::RefreshUI(UIRaceScenarioScreen& screen) {
    screen.PrepareRound();
}

void GameModeController::RefreshUI(UIChallengeResultsScreen& screen) {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    if (!result) {
        return;
    }
    Ref<MatchResolver> score = m_matchEngine->CurrentMatchResolver();
    int race = m_matchEngine->CurrentChallengeID();
    result->SendAnalytics(m_matchEngine->SelectedMatch().Get(), *score, race);

    screen.SetStarBarsInitialStates(score.As<HighestScoreMatchResolver>(), race, GetStartPoints(*m_playerPrizeService));
    screen.SetupResult(*result);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::TrackView);

    if (ExplainsResults()) {
        screen.SetWinnerUIElements(result->m_winner);
        m_raceResultsController->SetChallengeResult(*result);
        m_raceResultsController->RefreshUI(screen);
    }
}

void GameModeController::OnHasTransitionedIn(UIChallengeResultsScreen& screen) {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    if (!result) {
        return;
    }
    screen.ShowButtons(result->m_winner);
    AnimateScores(screen, *result);
    if (ExplainsResults() && m_screenManager->HasScreen("ChallengeCardScreen")) {
        m_screenManager->GetScreen("ChallengeCardScreen")->BroadcastOnRefreshContent(m_raceResultsController);
    }
}

void GameModeController::AnimateScores(UIChallengeResultsScreen& screen, const ChallengeResult& result) const {
    const MatchResolver& score = *m_matchEngine->CurrentMatchResolver();
    bool didPlayerWin = result.m_winner == ChallengeWinner::Car1;
    screen.DoAnimateScores(result, score);
    bool hasBonus = score.Type() == MatchType::HighestScore && DoApplyBonusPoints();
    screen.DoAnimateStars(StarBarMove::Of(score, hasBonus ? GetBonusPointMultiplier() : 0), didPlayerWin,
                          GetStartPoints(*m_playerPrizeService));
}

bool GameModeController::DoApplyBonusPoints() const {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    return result && MatchBonus::OfGroup(GetBonusGroupId(), GetBonusPointMultiplier()).IsEarnedBy(*result);
}

bool GameModeController::ExplainsResults() const {
    return FeatureSetManager::RaceResultsUpdate() && m_raceResultsController;
}

void GameModeController::OnSkipMatchPopupYes(UIChallengeResultsScreen&) {
    if (m_matchEngine->CurrentChallengeResult()) {
        m_matchEngine->SkipMatch(true);
    }
    m_screenManager->ShowScreen("ChallengeExitMatchScreen", this);
}

void GameModeController::OnDelayedMatchFinishedSwitchScreen(UIChallengeResultsScreen&) {
    m_screenManager->ShowScreen("ChallengeExitMatchScreen", this);
}

// ---- The end of the match

void GameModeController::RefreshUI(UIChallengeExitMatchScreen& screen) {
    MatchResolver& score = *m_matchEngine->CurrentMatchResolver();
    SendMatchResultAnalytic(score);

    int stars =
        score.Winner() == ChallengeWinner::Car1 ? GetStarAwardForScore(*m_playerPrizeService, score.PlayerLead()) : 0;
    screen.SetupResult(score, stars, GetStartPoints(*m_playerPrizeService));
    OnChallengeExitMatchScreenRefreshUI(screen);
}

void GameModeController::OnSwitchPrevScreen(UIChallengeExitMatchScreen& screen) {
    screen.ResetStarBarState();
    OnChallengeExitMatchScreenSwitchToPrevScreen(screen);
}

}  // namespace gridlane
