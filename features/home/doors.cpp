/*
 * Turns the name of an asset into a screen, a popup or a request to enter a game mode. OpenDoor
 * chooses by what the loaded template contains, EnterGameMode by whether a manager in the scene
 * plays the mode. Both end in the same notice when they find nothing to open.
 */
#include "features/home/doors.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/scene/scene.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "foundation/events/event_router.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

namespace {

void TellThatItIsClosed(IScreenManager& screenManager, std::function<void()> onClosed = nullptr) {
    PlaySound(SoundClipName::ButtonGoLocked);
    screenManager.OpenPopup("ConfirmationPopup", Localisation::Localise("DOOR_CLOSED"), nullptr, std::move(onClosed));
}

}  // namespace

void OpenDoor(IScreenManager& screenManager, const std::string& name, const Param& parameter,
              std::function<void()> onPopupClosed) {
    std::shared_ptr<ObjectTemplate> behind = Assets::Get<ObjectTemplate>(name);
    if (!behind) {
        // The callback goes along to the notice, so the caller is served by whichever popup opens.
        TellThatItIsClosed(screenManager, std::move(onPopupClosed));
    } else if (behind->Has(PopupBase::StaticClass())) {
        screenManager.OpenPopup(name, parameter, nullptr, std::move(onPopupClosed));
    } else {
        // A screen takes no closing callback, so onPopupClosed is dropped on this path.
        screenManager.ShowScreen(name, parameter);
    }
}

void EnterGameMode(IScreenManager& screenManager, const std::string& name) {
    std::shared_ptr<GameModeEnum> mode = Assets::Get<GameModeEnum>(name);
    auto playsIt = [&](const Ref<GameModeManager>& manager) { return manager->GameModeEnum() == mode; };
    // The asset alone isn't enough: a manager that isn't inactive must play the mode.
    if (std::ranges::any_of(Scene::FindAll<GameModeManager>(Inactive::Skip), playsIt)) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
    } else {
        TellThatItIsClosed(screenManager, nullptr);
    }
}

}  // namespace gridlane
