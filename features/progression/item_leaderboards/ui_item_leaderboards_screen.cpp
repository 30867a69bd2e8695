/*
 * Passes the screen's refresh and its leaving on to a controller, which arrives as the refresh
 * parameter and is kept for later.
 */
#include "features/progression/item_leaderboards/ui_item_leaderboards_screen.h"

namespace gridlane {

DESCRIBED(UIItemLeaderboardsScreen)

void UIItemLeaderboardsScreen::OnRefreshContent(const Param& parameter) {
    // A parameter of another type leaves the earlier controller in place.
    if (auto* controller = parameter.As<IUIItemLeaderboardsScreenController>()) {
        m_controller = controller;
        controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

void UIItemLeaderboardsScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    if (m_controller) {
        m_controller->OnHasTransitionedOut();
    }
}

}  // namespace gridlane
