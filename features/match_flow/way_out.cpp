/*
 * Both functions end on a screen that can be shown, with home as the fallback.
 */
#include "features/match_flow/way_out.h"

#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "features/home/screens/ui_home_screen.h"

namespace gridlane {

void LeaveBrokenMatch(IScreenManager& screenManager) {
    Route(UIEventCode::Track_Unload);
    screenManager.Show<UIHomeScreen>();
}

void ShowScreenOrHome(IScreenManager& screenManager, const std::string& screenName, const Param& parameter) {
    if (screenManager.HasScreen(screenName)) {
        screenManager.ShowScreen(screenName, parameter);
    } else {
        // Home is opened without `parameter`, which was meant for the named screen.
        screenManager.Show<UIHomeScreen>();
    }
}

}  // namespace gridlane
