/*
 * Goes through the command line once, from left to right, and carries out the options it knows.
 * Others are logged and otherwise ignored.
 */
#include "game/launch_arguments.h"

#include "contracts/onboarding/i_tutorial_manager.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/languages/language.h"

namespace gridlane {

DESCRIBED(LaunchArguments)

void LaunchArguments::Process(ISaveGameDeletionService& saveGame) {
    std::vector<std::string> arguments = DeviceFacts::GetCommandLineArgs();
    CorvexCore::Log(fmt::format("Gridlane: {} args passed in.", arguments.size()));
    for (size_t i = 0; i < arguments.size(); ++i) {
        CorvexCore::Log("Gridlane: arg = " + arguments[i]);
        if (arguments[i] == "-reset") {
            saveGame.DeleteSaveGame(false);
            CorvexCore::Log("Gridlane: -reset arg disabling social signin so that save isnt reinstated.");
            // Must follow DeleteSaveGame, which deletes the preferences and would take this one
            // with them.
            CorvexPlayerPrefs::SetInt("SocialEnabled", -1);
        } else if (arguments[i] == "-skiptutorial") {
            ITutorialManager::SkipTutorialOnLaunch = true;
        } else if (arguments[i] == "-language" && i + 1 < arguments.size()) {
            // Steps over the value, so that it isn't read as an option. "-language" as the last
            // argument has no value and does nothing.
            Language::SwitchLanguage(arguments[++i]);
        }
    }
}

}  // namespace gridlane
