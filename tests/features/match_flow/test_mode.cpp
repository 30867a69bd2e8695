/*
 * Plays one campaign match from the hand screen to the prizes, with the server's answers deciding
 * when the next screen comes. The manager creates the controller on entry and disposes of it on
 * exit. The controller selects the match, asks for the prize board, starts the match, resolves it
 * and returns to the prizes or home. Starting and resolving wait for an answer before they move
 * on, while quitting doesn't.
 */
#include "tests/features/match_flow/test_mode.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/core/while_alive.h"
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen_base.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "match/prizes/match_prize_record.h"

namespace gridlane {

DESCRIBED(TestModeController)
DESCRIBED(TestModeManager)

TestModeManager::TestModeManager() : GameModeManager("") {
    m_gameModeEnum = std::make_shared<gridlane::GameModeEnum>();
    m_gameModeEnum->name = "TestMode";
}

void TestModeManager::OnAwake() {
    m_requests->Send(QuitCampaignMatchRequest{}, nullptr, nullptr, {.quiet = true});
}

void TestModeManager::OnEnter() {
    controller = std::make_shared<TestModeController>(*this, *m_injector);
    // Setup already works with the match engine, so the injection has to come before it.
    m_injector->Inject(*controller);
    controller->Setup(*DesignTable<LocationList>()->Locations().at(0).Matches().at(matchIndex));
}

void TestModeManager::OnExit() {
    GameModeManager::OnExit();
    // The field is emptied before Dispose runs, so nobody reaches a half disposed controller
    // through it. The temporary keeps the object alive until the call returns. This needs an
    // OnEnter before it, since a null controller can't be disposed of.
    std::exchange(controller, nullptr)->Dispose();
}

void TestModeController::Setup(const MatchData& match) {
    // Only the address is kept, so the match must outlive the controller. The manager passes an
    // entry of the design table.
    m_match = &match;
    m_matchEngine->SetSelectedLocation(DesignTable<LocationList>()->GetEntryByMatch(match.Guid()));
    m_matchEngine->SetSelectedMatch(&match);
    // The number of picks is read from the prize record, so the first screen is chosen when the
    // board has arrived. With one pick outstanding the award screen comes first, with none the
    // hand screen. The flag is set even when showsScreens suppresses the screen.
    auto onBoards = WhileAlive(this, [this](std::shared_ptr<UnlockedLocationProgressResponseDto>) {
        hasBoard = true;
        Show(GetNumberOfPicks() > 0 ? "CardAwardScreen" : "PickPlayerDeckScreen");
    });
    Game::Find<IPlayerPrizeNetworkService>()->RequestAllCampaignPrizes(onBoards, nullptr);
}

void TestModeController::RefreshUI(UITrackWithOpponentsPreviewPanel& panel) {
    panel.ShowMatch(*m_match);
}

void TestModeController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    screen.SetQuitButtonActive(true);
}

bool TestModeController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) {
    std::shared_ptr<MatchEligibilityGroup> requirements = m_match->EligibilityGroup();
    // A match without an eligibility group yields an empty list of failures, and so any hand may
    // play it.
    MatchEligibilityList failed =
        requirements ? requirements->FailedRequirements(HandUtils::CreateCardRecordList(*m_matchEngine->PlayerHand()))
                     : MatchEligibilityList();
    MatchEligibilityUtils::ShowDefaultNotEligibleReason(failed, *m_screenManager, *m_localisationService);
    return failed.empty();
}

void TestModeController::SetupMatch(IMatchEngine& matchEngine) {
    // The start request lists the cards in pick order, while DoResolveMatch sends them in play
    // order. The engine is set up in the answer's callback, so no card can be played before the
    // server has accepted the start.
    StartCampaignMatchRequest start{m_match->Guid(),
                                    HandUtils::GeneratePickOrderedHandCardGuids(*matchEngine.PlayerHand())};
    m_requests->Send(start, WhileAlive(this, [this](const std::shared_ptr<RootNetworkResponseDto>&) {
                         m_matchEngine->SetupMatch({});
                         Show("QuickChallengeCardPickScreenWithOpponentHand");
                     }));
}

void TestModeController::OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    m_requests->Send(QuitCampaignMatchRequest{}, nullptr);
    Show("PickPlayerDeckScreen");
}

void TestModeController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    ResolveCampaignMatchRequest resolve{m_match->Guid(),
                                        HandUtils::GeneratePlayOrderedHandCardGuids(*m_matchEngine->PlayerHand())};
    m_requests->Send(resolve, WhileAlive(this, [this](const std::shared_ptr<ResolveCampaignMatchResponseDto>& answer) {
                         // The answer is stored first, for the test to inspect. Its prize board,
                         // cards and round data are then handed on before the intro screen is
                         // requested, because the screens that follow present this outcome.
                         resolved = answer;
                         Route(GameEventCode::Network_RecievedUnlockedCampaignPrizeBoard, answer->prizeBoard);
                         Route(GameEventCode::Network_ReceivedCardRecords, Param::Of(*answer->playerCards));
                         MatchUtils::ReceiveNetworkResolveRoundData(answer->resultData->roundData);
                         Show("RaceScenarioIntroScreen");
                     }));
}

StarPoints TestModeController::GetStartPoints(const IPlayerPrizeService& prizes) const {
    return prizes.GetMatchPrizeRecord(m_match)->StarPoints();
}

int TestModeController::GetStarAwardForScore(const IPlayerPrizeService& prizes, int scoreDifference) const {
    return prizes.GetMatchPrizeRecord(m_match)->GetStarAwardForScore(scoreDifference);
}

void TestModeController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) {
    // The same choice as in Setup: outstanding picks are offered before the player is let go.
    GetNumberOfPicks() > 0 ? Show("CardAwardScreen") : GoHome();
}

void TestModeController::RefreshUI(UICardAwardScreen& screen) {
    screen.SetMatchLabelText(m_match->Name());
    screen.ShowBars();
}

std::shared_ptr<MatchPrizeRecord> TestModeController::GetMatchPrizeRecord() {
    return m_playerPrizeService->GetMatchPrizeRecord(m_match);
}

int TestModeController::GetNumberOfPicks() {
    return GetMatchPrizeRecord()->GetNumOutstandingPrizePicks();
}

int TestModeController::GetNumberOfPrizesUnclaimed() {
    return GetMatchPrizeRecord()->GetNumPrizesUnclaimed();
}

void TestModeController::GoHome() {
    // Goes to the screen manager directly and not through Show, so the home screen is requested
    // even when showsScreens is off. The exit request follows it.
    m_screenManager->ShowScreen("HomeScreen");
    Route(UIEventCode::GameMode_RequestExit);
}

void TestModeController::Show(const std::string& screen) {
    // The flag belongs to the test's own manager, so this controller works only under a
    // TestModeManager.
    if (m_modeManager.As<TestModeManager>()->showsScreens) {
        m_screenManager->ShowScreen(screen, this);
    }
}

}  // namespace gridlane
