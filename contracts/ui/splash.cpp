#include "contracts/ui/splash.h"

#include "contracts/ui/i_screen_manager.h"

namespace gridlane {

void ShowSplash(IScreenManager& screens) {
    constexpr const char* kSplash = "BootSplashScreen";
    if (screens.HasScreen(kSplash)) {
        screens.ShowScreen(kSplash);
    }
}

}  // namespace gridlane
