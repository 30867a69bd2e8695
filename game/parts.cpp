// The parts of the module table from this folder and from the framework of the screens. Parts that are objects of the
// main scene are taken from there.
#include "game/game_network_request_handler.h"
#include "game/game_root.h"
#include "game/network_sync.h"
#include "game/start_screens.h"
#include "platform/assets/async_load_delegate.h"
#include "platform/assets/coroutine_delegate.h"
#include "platform/languages/corvex_core_localisation_system.h"
#include "ui/framework/android_back_button.h"
#include "ui/framework/screen_cameras.h"
#include "ui/framework/screen_collection.h"

namespace gridlane {

template <class... Parts>
static bool Register() {
    return (ModuleTable::Register<Parts>() && ...);
}

static const bool s_registered =
    Register<AndroidBackButton, AsyncLoadDelegate, CoroutineDelegate, CorvexCoreLocalisationSystem, GameRoot,
             GameNetworkRequestHandler, NetworkSync, ScreenCameras, ScreenCollection, ScreenManager, ServerClock,
             StartScreens>();

}  // namespace gridlane
