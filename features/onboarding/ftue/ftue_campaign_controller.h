// The driving school: a row of lessons. Each is a short match with lent cars, driven without the server.
#pragma once

#include "features/campaign/matches/ui_pick_match_screen.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "features/onboarding/ftue/ftue_match_data.h"
#include "foundation/events/router_subscription.h"
#include "ui/lists/i_ui_generic_grid_controller.h"

namespace gridlane {

class FtueLesson;
class FtueManager;
class UIFtueMatch;

inline constexpr const char* kLessonListScreen = "PickFtueMatchScreen";

/// A tap on a lesson leads straight to setting the lent cards against the races. For a lesson that is passed it shows
/// the summary instead.
class FtueCampaignController : public GameModeController,
                               public IUIGenericGridController<UIFtueMatch>,
                               public IUIPickMatchScreenController {
public:
    FtueCampaignController(FtueManager& manager, FtueCampaignData campaign, IDependencyInjector& injector);
    void Dispose() override;

    /// Opens the list of lessons. If the navigation data names a lesson that isn't locked, goes on to its match.
    void ShowMatchScreen(const Param& navigationData);
    void GotoPickMatchScreen();

    // ---- The list

    void FocusLastElement() { m_focusedPickMatchController = m_pickMatchControllers.back(); }
    const TileControllers<UIFtueMatch>& ElementControllers(TilesOf<UIFtueMatch>) const override {
        return m_pickMatchControllers;
    }
    TileController<UIFtueMatch> FocusedElement(TilesOf<UIFtueMatch>) const override {
        return m_focusedPickMatchController;
    }
    void RefreshUI(UIPickMatchScreen& screen) override;
    void OnHasTransitionedIn(UIPickMatchScreen&) override {}
    void OnMatchSelected(UIPickMatchScreen&, const ISinglePlayerMatchData& matchData) override;
    void OnMatchTypeClicked(UIPickMatchScreen&, int matchTypeIndex) override;

    // ---- A match

    using GameModeController::OnHasTransitionedIn;
    using GameModeController::RefreshUI;
    void RefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void RefreshUI(UIChallengeResultsScreen& screen) override;
    void OnHasTransitionedIn(UIChallengeResultsScreen& screen) override;

protected:
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) override { return true; }
    void SetupMatch(IMatchEngine& matchEngine) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) override;
    void DoResolveMatch(UIQuickChallengeCardPickScreen&) override;
    StarPoints GetStartPoints() const override { return std::nullopt; }
    int GetStarAwardForScore(int) const override { return m_matchResultScore; }
    void SendMatchResultAnalytic(MatchResolver&) override {}
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) override { GotoPickMatchScreen(); }

private:
    void ConstructCampaignPickMatchControllers();
    void FocusLastPassedLesson();
    void OnLessonCompleted(FtueLesson& lesson);
    void Select(const FtueMatchData& match);
    void RestoreHand(const CardRecordList& cards) const;

    Ref<FtueManager> m_ftueManager;
    FtueCampaignData m_campaignData;
    RouterSubscription m_lessonCompleted;
    TileControllers<UIFtueMatch> m_pickMatchControllers;  // one for each match, and a last one for the final prize
    TileController<UIFtueMatch> m_focusedPickMatchController;
    Ref<const FtueMatchData> m_currentMatchData;
    int m_matchResultScore = 0;
};

}  // namespace gridlane
