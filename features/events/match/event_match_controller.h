// A match in which the player chooses one of several opponents. The timed events and the battles of the clubs use it.
#pragma once

#include "features/events/leaderboard/ui_event_leaderboard_screen.h"
#include "features/events/match/ui_challenge_card_event_vs_screen.h"
#include "features/events/match/ui_event_opponent_skip_screen.h"
#include "features/garage/ui_card_deck_options.h"
#include "features/match_flow/modes/game_mode_controller.h"
#include "network/records/match_records.h"

namespace gridlane {

class ICardFilteringManager;
class IInterruptions;
class TrackPreviewController;
class UITrackPreviewPanel;

/// The player picks a hand, chooses an opponent, sees both sides, races, and sees the leaderboard. A mode adds the page
/// from which the player starts, and its requests: SetupMatch must end with ShowOpponents, and DoResolveMatch with
/// ShowFirstRace.
class EventMatchController : public GameModeController,
                             public IUICardDeckOptionsController,
                             public IUIElementController<UITrackPreviewPanel>,
                             public IUIEventOpponentSkipScreenController,
                             public IUIChallengeCardEventVSScreenController,
                             public IUIEventLeaderboardScreenController {
    DESCRIBE(EventMatchController, GameModeController, m_cardFilteringManager, m_interruptions)
public:
    void Dispose() override;
    /// Call it when the controller has been injected, and again whenever the event changes.
    void Setup();
    virtual void ShowLandingScreen() = 0;

    using GameModeController::OnQuitButtonClicked;
    using GameModeController::RefreshUI;
    void RefreshUI(UICardDeckOptions& options) override;
    void RefreshUI(UITrackPreviewPanel& panel) override;

    void RefreshUI(UIEventOpponentSkipScreen& screen) override;
    void OnPrevOpponentButtonClicked(UIEventOpponentSkipScreen& screen) override {
        ShowOpponent(screen, m_selectedOpponentIndex - 1);
    }
    void OnNextOpponentButtonClicked(UIEventOpponentSkipScreen& screen) override {
        ShowOpponent(screen, m_selectedOpponentIndex + 1);
    }
    void OnPlayButtonClicked(UIEventOpponentSkipScreen& screen) override;
    void OnQuitButtonClicked(UIEventOpponentSkipScreen&) override { ShowQuitPopup(); }

    void RefreshUI(UIChallengeCardEventVSScreen& screen) override;
    IUIQuickChallengeCardPickScreenController* QuickChallengeCardPickScreenController() override { return this; }

    void RefreshUI(UIEventLeaderboardScreen& screen) override;

protected:
    /// `gameModeName` is for the analytics.
    EventMatchController(GameModeManager& modeManager, std::shared_ptr<EventGL> event, std::string gameModeName,
                         IDependencyInjector& injector);

    /// Opens the pack that is on offer with the event; `source` is for the analytics.
    void OfferCardPack(const std::string& source);
    void ShowHand();
    /// Call it before SetupMatch sends its request.
    void BeginMatch();
    void ShowOpponents(const OptionalText& challengeSetId, const OptionalRecords<OpponentDto>& opponents);
    void ShowFirstRace(const std::shared_ptr<MatchResultDto>& result);
    /// Called when the player has confirmed. When the server has answered, the mode must call OnMatchQuit.
    virtual void QuitMatch() = 0;
    void OnMatchQuit();

    /// Checks duplicates, rating and requirements.
    bool OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen& screen) override;
    void OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) override;
    void OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) override { ShowQuitPopup(); }
    GUID GetBonusGroupId() const override;
    int GetBonusPointMultiplier() const override;
    bool DoApplyBonusPoints() const override;
    void SendMatchResultAnalytic(MatchResolver& matchResolver) override;
    void OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) override;

    Use<IInterruptions> m_interruptions;
    std::shared_ptr<EventGL> m_eventGL;
    std::shared_ptr<MatchEligibilityGroup> m_matchEligibilityGroup;  // null if there are no requirements

private:
    void ShowOpponent(UIEventOpponentSkipScreen& screen, int index);
    void ShowQuitPopup();
    void StopTapGoTimer();

    Use<ICardFilteringManager> m_cardFilteringManager;
    std::string m_gameModeName;
    int m_selectedOpponentIndex = 0;  // the opponent that the player is looking at
    std::shared_ptr<TrackPreviewController> m_trackPreviewController;
    std::shared_ptr<ScreenTransitionTimeAnalyticsService> m_tapGoScreenTimeAnalyticsService;
};

}  // namespace gridlane
