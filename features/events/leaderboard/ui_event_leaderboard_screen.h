// The leaderboard after a match, with the points that both sides have won. The player goes on with a tap anywhere.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class EventGL;
class IMatchEngine;
class UIEventLeaderboardScreen;
class UIEventMatch;

class IUIEventLeaderboardScreenController : public IUIScreenController<UIEventLeaderboardScreen> {
public:
    virtual void OnFullscreenClick(UIEventLeaderboardScreen& screen) = 0;
};

/// Without a controller it shows the selected event, and decides by itself which screen comes next.
class UIEventLeaderboardScreen : public ScreenBase {
    DESCRIBE(UIEventLeaderboardScreen, ScreenBase, m_eventMatch, m_matchEngine, OnFullscreenClick)
public:
    /// Whether the match was won, and the event's prize board has prizes left.
    static bool IsPrizePickAllowed(const EventGL& event);

    /// Shows the event's tile beside the leaderboard, and hides the bars.
    void ShowEvent(const std::shared_ptr<EventGL>& event);
    void OnFullscreenClick();

    BackKeyAction OnBackKey() const override { return BackKeyAction::SkipMatch; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void MoveOnByItself();
    void OnClubEventDetail(const Param& detail);

    Ref<UIEventMatch> m_eventMatch;
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<IUIEventLeaderboardScreenController> m_controller;
    bool m_hasFullscreenBeenClicked = false;
};

}  // namespace gridlane
