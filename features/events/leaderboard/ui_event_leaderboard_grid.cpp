/*
 * Keeps a pooled list of leaderboard rows in step with the selected event. A content refresh, a
 * focus event, new data and a filter all end in Refresh, which takes the entries, filters them and
 * picks the row to focus. The base class reads the results through GridDataSource and
 * GridDataSourceFocus, so Refresh has to run before the base populates the list.
 */
#include "features/events/leaderboard/ui_event_leaderboard_grid.h"

#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/leaderboard/own_leaderboard_entry.h"

namespace gridlane {

DESCRIBED(UIEventLeaderboardGrid)

void UIEventLeaderboardGrid::OnRefreshContent(const Param& parameter) {
    Refresh(Focus::Player);
    UIPooledScroll::OnRefreshContent(parameter);
}

void UIEventLeaderboardGrid::OnEnableCallback() {
    UIPooledScroll::OnEnableCallback();
    // Emptied first, so that enabling twice doesn't leave two subscriptions to the same event.
    m_subscriptions.clear();
    m_subscriptions.Listen(this, {UIEventCode::Events_LeaderboardFocusTop}, &UIEventLeaderboardGrid::OnFocusTop);
    m_subscriptions.Listen(this, {UIEventCode::Events_LeaderboardFocusMe}, &UIEventLeaderboardGrid::OnFocusMe);
    m_subscriptions.Listen(this, {GameEventCode::Events_LeaderboardRefreshed},
                           &UIEventLeaderboardGrid::OnLeaderboardRefreshed);
    m_subscriptions.Listen(this, {GameEventCode::Events_LeaderboardFilter}, &UIEventLeaderboardGrid::OnFilter);
}

void UIEventLeaderboardGrid::OnDisableCallback() {
    UIPooledScroll::OnDisableCallback();
    m_subscriptions.clear();
}

void UIEventLeaderboardGrid::Refresh(Focus focus) {
    m_event = m_matchEngine->SelectedEvent();
    m_entries = m_event ? m_event->m_leaderboardData.Entries() : EventLeaderboardEntries();
    if (m_eventLeaderboardFilter) {
        m_entries = m_eventLeaderboardFilter->Filter(m_entries);
    }
    m_leaderboardFocusObject = {};
    // The search runs on the filtered rows, so a player whom the filter has removed gets no focus
    // row.
    auto own = m_event && focus == Focus::Player ? std::ranges::find(m_entries, OwnLeaderboardEntry(*m_event))
                                                 : m_entries.end();
    if (own != m_entries.end()) {
        // With 3 rows above, an own row at index 10 puts the focus on index 7. At index 2 the
        // bound stops it at index 0.
        m_leaderboardFocusObject = *std::ranges::prev(own, m_rowsAboveFocus, m_entries.begin());
    }
    if (HasBeenPopulated()) {
        DetectGridChanges(focus != Focus::AsItIs);
    }
}

void UIEventLeaderboardGrid::OnFocusMe(const GUID& event) {
    if (IsOwnEvent(event)) {
        Refresh(Focus::Player);
    }
}

void UIEventLeaderboardGrid::OnFocusTop(const GUID& event) {
    if (IsOwnEvent(event)) {
        Refresh(Focus::Top);
    }
}

void UIEventLeaderboardGrid::OnLeaderboardRefreshed(const GUID& event) {
    if (IsOwnEvent(event)) {
        Refresh(m_eventLeaderboardFilter ? Focus::AsItIs : Focus::Player);
    }
}

void UIEventLeaderboardGrid::OnFilter(const Param& filter) {
    // An empty parameter removes the filter. A parameter of another type is ignored, and the
    // current filter stays.
    if (!filter || filter.As<IEventLeaderboardFilter>()) {
        m_eventLeaderboardFilter = filter.Share<IEventLeaderboardFilter>();
        Refresh(Focus::Top);
    }
}

}  // namespace gridlane
