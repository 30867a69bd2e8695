#include <cstdio>

#include "engine/assets/scene_loader.h"
#include "engine/core/file.h"
#include "engine/core/preferences.h"
#include "engine/program/program.h"
#include "engine/view/window.h"
#include "game/command_line.h"
#include "game/start_server.h"
#include "platform/core/data_folder.h"
#include "platform/core/language.h"
#include "platform/core/phone.h"

namespace gridlane {

namespace {

int Play(const CommandLine& line) {
    if (!line.dataFolder.empty()) {
        DataFolder::Set(line.dataFolder);
    }
    if (!line.language.empty()) {
        Language::SwitchLanguage(line.language);
    }
    Preferences::Open(DataFolder::Path() / "engine.json");
    Window& window = Window::Open({.offScreen = line.headless});
    SceneLoader::Load("Start", LoadScene::Replace);
    int status = Program::Run(line.frames);
    if (!line.screenshot.empty()) {
        File::Write(line.screenshot, window.Read().ToPng());
    }
    return status;
}

}  // namespace

int Main(const std::vector<std::string>& arguments) {
    CommandLine line = CommandLine::Parse(arguments);
    if (line.help) {
        std::fputs(CommandLine::Help().c_str(), stdout);
        return 0;
    }
    if (line.version) {
        std::puts("gridlane " GRIDLANE_VERSION);
        return 0;
    }
    return Play(line);
}

}  // namespace gridlane

int main(int count, char** arguments) {
    try {
        gridlane::CommandLine line = gridlane::CommandLine::Parse({arguments + 1, arguments + count});
        if (line.help) {
            std::fputs(gridlane::CommandLine::Help().c_str(), stdout);
            return 0;
        }
        if (line.version) {
            std::puts("gridlane " GRIDLANE_VERSION);
            return 0;
        }
        if (!line.dataFolder.empty()) {
            gridlane::DataFolder::Set(line.dataFolder);
        }
        if (!line.language.empty()) {
            gridlane::Language::SwitchLanguage(line.language);
        }
        std::unique_ptr<gridlane::LocalServer> server = gridlane::StartServer(line);
        return 0;
    } catch (const gridlane::CommandLineError& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        return 1;
    }
}
