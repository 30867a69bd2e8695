// The leaderboard of the events' item beside that of the challenges' item.
#pragma once

#include "features/progression/item_leaderboards/ui_item_leaderboard.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class UIItemLeaderboardsScreen;

// Implemented by whatever fills the two leaderboards. It gets the screen through RefreshUI, and
// OnHasTransitionedOut tells it that the screen has gone.
class IUIItemLeaderboardsScreenController : public IUIScreenController<UIItemLeaderboardsScreen> {
public:
    virtual void OnHasTransitionedOut() = 0;
};

class UIItemLeaderboardsScreen : public ScreenBase {
    DESCRIBE(UIItemLeaderboardsScreen, ScreenBase, m_eventsLeaderboard, m_challengesLeaderboard)
public:
    // Dereferences the link without a check, so m_eventsLeaderboard must be set before the first
    // call.
    UIItemLeaderboard& EventsLeaderboard() const { return *m_eventsLeaderboard; }
    UIItemLeaderboard& ChallengesLeaderboard() const { return *m_challengesLeaderboard; }

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;

private:
    Ref<UIItemLeaderboard> m_eventsLeaderboard, m_challengesLeaderboard;
    // Null until a refresh brings a controller, which is why OnHasTransitionedOut tests it.
    Ref<IUIItemLeaderboardsScreenController> m_controller;
};

}  // namespace gridlane
