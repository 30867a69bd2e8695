#include "contracts/ui/splash.h"

#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"

namespace gridlane {

void ShowSplash(IScreenManager& screens) {
    constexpr const char* kSplash = "BootSplashScreen";
    if (screens.HasScreen(kSplash)) {
        Route(UIEventCode::Track_Unload);  // the player may have been called away from a race
        screens.ShowScreen(kSplash);
    }
}

}  // namespace gridlane
