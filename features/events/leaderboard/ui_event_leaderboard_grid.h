// The leaderboard of the selected event, as a list.
#pragma once

#include "match/events/event_gl.h"
#include "ui/lists/ui_pooled_scroll.h"

namespace gridlane {

class IMatchEngine;

/// Uses the template "EventLeaderboard". It is updated by Events_LeaderboardRefreshed, and can be controlled by
/// Events_LeaderboardFocusMe, Events_LeaderboardFocusTop and Events_LeaderboardFilter.
class UIEventLeaderboardGrid : public UIPooledScroll {
    DESCRIBE(UIEventLeaderboardGrid, UIPooledScroll, m_rowsAboveFocus, m_matchEngine)
public:
    void ClearFilter() { m_eventLeaderboardFilter = nullptr; }

    GridItems GridDataSource() const override { return m_entries; }
    Param GridDataSourceFocus() const override { return m_leaderboardFocusObject; }
    void OnRefreshContent(const Param& parameter) override;

protected:
    void OnEnableCallback() override;
    void OnDisableCallback() override;

private:
    enum class Focus { Top, Player, AsItIs };

    void Refresh(Focus focus);
    bool IsOwnEvent(const GUID& event) const { return m_event && m_event->Id() == event; }
    void OnFocusMe(const GUID& event);
    void OnFocusTop(const GUID& event);
    void OnLeaderboardRefreshed(const GUID& event);
    void OnFilter(const Param& filter);

    int m_rowsAboveFocus = 3;  // so that the player sees whom they are chasing
    Use<IMatchEngine> m_matchEngine;

    std::shared_ptr<EventGL> m_event;
    EventLeaderboardEntries m_entries;
    std::shared_ptr<IEventLeaderboardFilter> m_eventLeaderboardFilter;
    Param m_leaderboardFocusObject;
    Subscriptions m_subscriptions;  // held while it is enabled
};

}  // namespace gridlane
