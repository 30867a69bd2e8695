// The smallest game mode there can be: it plays one match of the campaign against the server.
#pragma once

#include "contracts/network/i_network_request_handler.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "foundation/dependency_injector.h"
#include "network/requests/match_requests.h"

namespace gridlane {

class UITrackWithOpponentsPreviewPanel;

class TestModeController : public GameModeController,
                           public IUICardAwardScreenController,
                           public IUIElementController<UITrackWithOpponentsPreviewPanel> {
    DESCRIBE(TestModeController, GameModeController, m_requests)
public:
    using GameModeController::GameModeController;

    /// Selects the match and asks for its prize board.
    void Setup(const MatchData& match);

    using GameModeController::RefreshUI;
    void RefreshUI(UITrackWithOpponentsPreviewPanel& panel) override;
    void RefreshUI(UICardAwardScreen& screen) override;
    void OnSwitchToPrevScreen(UICardAwardScreen&) override { GoHome(); }
    int GetNumberOfPicks() override;
    int GetNumberOfPrizesUnclaimed() override;
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord() override;

    bool hasBoard = false;
    std::shared_ptr<ResolveCampaignMatchResponseDto> resolved;

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase& screen) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen& screen) override;
    StarPoints GetStartPoints(const IPlayerPrizeService&) const override;
    int GetStarAwardForScore(const IPlayerPrizeService&, int scoreDifference) const override;
    void SendMatchResultAnalytic(MatchResolver&) override {}
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen& screen) override;

private:
    void Show(const std::string& screen);
    void GoHome();

    Use<IGenericNetworkRequestHandler> m_requests;
    const MatchData* m_match = nullptr;
};

/// Add it to an object of the running game, and route GameMode_RequestEnterGameMode with its GameModeEnum.
class TestModeManager : public GameModeManager {
    DESCRIBE(TestModeManager, GameModeManager, m_injector, m_requests)
public:
    TestModeManager();
    using GameModeManager::DeleteHands;

    bool showsScreens = true;  // else the test plays their part
    size_t matchIndex = 0;     // in the first location
    std::shared_ptr<TestModeController> controller;

protected:
    bool CanExitFromTopBarBackButton(const ScreenBase* topScreen) const override { return topScreen != nullptr; }
    /// Quits the match that an earlier run may have left open.
    void OnAwake() override;
    void OnEnter() override;
    void OnExit() override;

private:
    Use<IDependencyInjector> m_injector;
    Use<IGenericNetworkRequestHandler> m_requests;
};

}  // namespace gridlane
