/*
 * Registers a screen's template under its name if the screen manager doesn't have that screen yet,
 * then shows it with the parameter.
 */
#include "tools/test_screens/test_screens.h"

#include "contracts/game/game.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "ui/framework/screen_collection.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

void ShowTestScreen(const std::string& name, const Param& parameter) {
    if (!Game::ScreenManager()->HasScreen(name)) {
        // The asset has the same name as the screen.
        std::shared_ptr<ObjectTemplate> screen = Assets::Get<ObjectTemplate>(name);
        Game::ScreenCollection()->AddScreen(name, *Ref<ObjectTemplate>(screen));
    }
    Game::ScreenManager()->ShowScreen(name, parameter);
}

}  // namespace gridlane
