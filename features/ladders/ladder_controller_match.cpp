/*
 * Takes one match on a ladder from the choice of a hand to its prizes. PickHandForRound gives the
 * ladder and its races to the match engine and opens the deck screen, which is refused or let
 * through by OnPickPlayerDeckScreenCanPlayMatch. SetupMatch then shows the opponent's hand,
 * DoResolveMatch sends the player's cards to the server, and the answer starts the races. After
 * the exit screen the prizes are presented, and the landing screen follows. All these steps work
 * on m_currentLadderGL, so a ladder must have been opened before the first of them.
 */
#include "cards/card_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/ladders/ladder_analytics.h"
#include "features/ladders/ladder_controller.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/ladder_prize_presenter.h"
#include "features/ladders/rungs/dungeon_ladder_match_screen_controller.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "foundation/dependency_injector.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/engine/match_utils.h"
#include "match/ladders/ladder_utils.h"
#include "match/races/challenge_set_list.h"
#include "network/side_data.h"
#include "player/inventory/inventory_analytics.h"
#include "ui/cards/filter_options/card_filter_options_query_flexible_criteria.h"

namespace gridlane {

// ---- Picking the hand

void LadderController::PickHandForRound(int round) {
    m_currentLadderGL->m_lastSelectedRound = round;
    // While the engine has a selected ladder, LadderManager::AskAgain requests no sync.
    m_matchEngine->SetSelectedLadder(m_currentLadderGL);
    m_matchEngine->SetChallengeSetData(
        DesignTable<ChallengeSetList>()->GetEntryByGuid(m_currentLadderGL->GetChallengeSetForRound(round)));
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);
}

// The group is asked for at each call and not stored here, so it follows the ladder when the
// player moves on to another zone.
std::shared_ptr<MatchEligibilityGroup> LadderController::ZoneRules() const {
    return MatchEligibilityUtils::CreateMatchEligibilityGroup(*m_currentLadderGL, *m_cardFilteringManager);
}

void LadderController::RefreshUI(UICardDeckOptions& options) {
    options.SetMode(PickPlayerDeckMode::PickingForMatch);
    options.SetInfoLabel(
        m_ladderManager->SurfaceLabels().GetSurfaceLabelForChallenge(m_currentLadderGL->GetCurrentChallengeSet()));
    options.SetMatchEligibility(
        CardFilterOptionsQueryFlexibleCriteria(ZoneRules().get(), *m_cardFilteringManager, *Game::CardList()));
}

// The checks run in a fixed order, and the first that fails decides what the player sees: the
// landing screen for a finished ladder, the popup for missing attempts, or the reason for a rating
// that is too high. A finished ladder comes first, so nobody is offered attempts for it. No
// attempt is taken here; this only answers whether the match may go on.
bool LadderController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) {
    if (m_currentLadderGL->m_ladderData.IsFinished(Game::ServerTime())) {
        ShowLandingScreen();
        return false;
    }
    if (m_currentLadderGL->m_playerData.m_numAttempts < 1) {
        m_dungeonLadderMatchScreenController->OpenAttemptsRebuyPopup();
        return false;
    }
    if (IsHandAboveMaxRating(m_matchEngine->PlayerHand()->TotalHandRating())) {
        ShowHandAboveMaxRatingReason();
        return false;
    }
    return MeetsRequirements(ZoneRules().get());
}

// The hand has to keep to two limits at once, the player's level and the current zone. A rating
// equal to the level is still allowed: at level 100 a hand of 100 passes the first test and one of
// 101 doesn't.
bool LadderController::IsHandAboveMaxRating(int rating) const {
    return rating > m_playerLevelService->Level() || !m_currentLadderGL->DoesRQSatisfyCurrentZone(rating);
}

void LadderController::SetupMatch(IMatchEngine& matchEngine) {
    // A player who went back from the card pick screen and now starts again may still have the
    // timer of the earlier start. It is disposed before its pointer is replaced.
    if (m_tapGoScreenTimeAnalyticsService) {
        m_tapGoScreenTimeAnalyticsService->Dispose();
    }
    m_tapGoScreenTimeAnalyticsService = std::make_shared<ScreenTransitionTimeAnalyticsService>(
        m_analyticsService, "TapGo", typeid(UIQuickChallengeCardPickScreenWithOpponentHand));
    // Started before the engine sets up the match, so that this work is part of the measured time.
    m_tapGoScreenTimeAnalyticsService->StartTimer();
    matchEngine.SetSelectedLadder(m_currentLadderGL);
    matchEngine.SetupMatch({});
    m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>(this);
}

// ---- Setting a card against each race

void LadderController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    // Rounds are counted from zero but shown from one, so the round stored as 2 appears as 3.
    screen.SetTitleLabelText(
        Format("{0} - {1}", m_currentLadderGL->m_ladderData.m_name, m_currentLadderGL->m_lastSelectedRound + 1));
    screen.SetQuitButtonLabelText(m_localisationService->Localise("BACK"));
    screen.SetQuitButtonActive(true);
}

void LadderController::OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    Route(GameEventCode::Match_Quit, m_currentLadderGL);
    Route(UIEventCode::BottomBar_Hide);
    KeepGarageAsLeft();
    m_screenManager->SwitchBack();
}

void LadderController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    LadderGL& ladder = *m_currentLadderGL;
    // The grace is taken off the present time, so a match that was begun shortly before the end
    // can still be sent. With a grace of one minute, a ladder that ends at 12:00:00 would still
    // accept a hand at 12:00:30, because the test is made for 11:59:30. The deck screen's check
    // has no such grace, so no new match gets that far after the end.
    if (ladder.m_ladderData.IsFinished(Game::ServerTime() - kLadderGrace)) {
        ShowLandingScreen();
        return;
    }
    int round = ladder.GetRungBeingPlayedIndex();
    // Worked out before the request and carried along in the callback, because the ladder's
    // progress may have changed when the answer comes. It stays empty if the cost of this rung was
    // paid earlier, and then no spending is reported.
    std::optional entryCost =
        ladder.HasPaidInventoryItemRungCost(round) ? std::nullopt : ladder.GetInventoryRequirementData(round);
    // A round below the number of beaten opponents is a repeat. With three beaten, rounds 0 to 2
    // count as farmed, while round 3 is new and gives kNoRound.
    ladder.m_lastFarmedRound = round < ladder.m_playerData.m_numOpponentsBeaten ? round : LadderGL::kNoRound;

    Game::SetRequestContext(RequestAnalyticsContext::Ladder, ladder.GetCategoryAndLadderAnalyticNameString(),
                            kLadderPrizeSource);
    m_ladderManager->RequestResolveMatch(
        m_currentLadderGL, HandUtils::GeneratePlayOrderedHandCardGuids(*m_matchEngine->PlayerHand()),
        WhileAlive(this, [this, entryCost](const LadderResolveMatchResponseDto& answer) {
            ProcessResolveMatchSuccess(answer, entryCost);
        }));
}

void LadderController::ProcessResolveMatchSuccess(const LadderResolveMatchResponseDto& answer,
                                                  const std::optional<InventoryRequirementData>& entryCost) {
    // Routed before the check below, so that the player's items are updated even if the player has
    // left the mode in the meantime.
    RouteItems(answer.inventory);
    // Without result data there is nothing to race, and after leaving the mode the races mustn't
    // open over another screen. Both cases end on the home screen, before any match start is
    // reported.
    if (!IsInCharge() || !answer.resultData) {
        m_screenManager->Show<UIHomeScreen>();
        return;
    }
    // The races need the server's round data, so it is handed over before StartRaces.
    MatchUtils::ReceiveNetworkResolveRoundData(answer.resultData->roundData);
    Route(AnalyticsEventCode::Match_Start, m_currentLadderGL);
    if (answer.inventory && entryCost) {
        Route(AnalyticsEventCode::Generic_Event,
              std::make_shared<InventorySpentAnalytic>(
                  m_ladderManager->Inventory(), ItemHandle{entryCost->ItemGuid, entryCost->ItemCount},
                  m_currentLadderGL->GetCategoryAndLadderAnalyticNameString(), "LadderMatch"));
    }
    StartRaces();
}

// ---- The result

void LadderController::SendMatchResultAnalytic(MatchResolver& matchResolver) {
    MatchResultData result;
    result.ladder = m_currentLadderGL;
    result.matchResolver = matchResolver;
    Route(AnalyticsEventCode::Match_Result, result);
}

void LadderController::OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) {
    m_ladderManager->RedDots().Populate();  // by this win the player may see another ladder
    screen.SetPrizePickAllowed(false);
}

void LadderController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) {
    // Prizes that are still with the manager when the controller is disposed go to the deck
    // without being shown, so they are taken from it here to be presented.
    LadderPrizePresenter presenter(m_currentLadderGL, m_ladderManager->TakePendingPrizes());
    m_dependencyInjector->Inject(presenter);
    presenter.Present(WhileAlive(this, [this, exitScreen = Ref(screen)] {
        // Done before the test of the top screen, because the bar has to be unlocked even if the
        // player is already elsewhere.
        Route(UIEventCode::TopBar_LockAnimations, false);
        if (m_screenManager->TopScreen() == exitScreen) {  // otherwise a change of screens has closed the popups
            ShowLandingScreen();
        }
    }));
}

// ---- Picking prizes from a board

void LadderController::RefreshUI(UICardAwardScreen& screen) {
    screen.SetMatchLabelText(m_currentLadderGL->m_ladderData.m_name);
    screen.ShowBars();
}

}  // namespace gridlane
