/*
 * Brings the program up in a fixed order and then runs its frames. The data folder is settled
 * before the log, the local server and the preferences, since they take their paths from it. The
 * local server is started early and connected late, so that the window, the sheets and the scene
 * are prepared while it comes up.
 */
#include "game/run_game.h"

#include <csignal>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/log_file.h"
#include "engine/core/preferences.h"
#include "engine/program/program.h"
#include "engine/sound/sound_device.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/accounts/game_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/text/letter_case.h"
#include "game/legacy_saved_files.h"
#include "game/start_server.h"
#include "platform/data_folder.h"
#include "platform/languages/language.h"
#include "platform/phone.h"

namespace gridlane {

int RunGame(const CommandLine& line, const std::function<void()>& loadScene) {
    for (int signal : {SIGINT, SIGTERM}) {
        std::signal(signal, [](int) { Program::Quit(); });  // ends the game in the normal way, so that nothing is lost
    }
    if (!line.dataFolder.empty()) {
        DataFolder::Set(line.dataFolder);
    }
    WriteLogTo(DataFolder::Path() / "gridlane.log", line.verbose);
    if (!line.language.empty()) {
        // Compared in upper case, so 'de' is looked up as 'DE'. SwitchLanguage gets the spelling
        // of the command line.
        if (std::ranges::count(Language::GetLanguages(), ToUpper(line.language)) == 0) {
            throw CommandLineError(
                fmt::format("The game doesn't speak '{}'. -language needs en or de.", line.language));
        }
        Language::SwitchLanguage(line.language);
    }
    if (line.headless) {
        Phone::Current().secondsUntilDialogsAnswerThemselves = 1;
    }
    std::unique_ptr<LocalServer> server = StartServer(line);
    Preferences::Open(DataFolder::Path() / "engine.json");
    CheckForLegacySavedFiles(Phone::Current().filesFolder, DataFolder::Path());
    GameUtils::DecideWhetherNewPlayer();
    Window& window = Window::Open({.icon = Assets::Root() / "pictures/WindowIcon.png", .offScreen = line.headless});
    if (!line.headless) {
        SoundDevice::Open();
    }
    // A headless run draws nothing unless a screenshot is wanted, because that picture is read
    // from the window after the last frame.
    Graphics::SetDrawing(!line.headless || !line.screenshot.empty());
    Graphics::SetGradual(line.screenshot.empty());
    LoadDesignSheets(Assets::Root() / "sheets");
    loadScene();
    // `server` is null when the command line names another server; there is nothing to connect
    // then, and the run goes on.
    if (server && !ConnectTo(*server)) {  // it has been starting in the meantime
        return 1;
    }
    // The local server has to outlive this call, because ConnectTo has registered a frame callback
    // that refers to it.
    int status = Program::Run(line.frames);
    if (!line.screenshot.empty()) {
        File::Write(line.screenshot, window.Read().ToPng());
    }
    return status;
}

}  // namespace gridlane
