#include <cstdio>

#include "engine/core/preferences.h"
#include "game/command_line.h"
#include "platform/core/data_folder.h"
#include "platform/core/language.h"
#include "platform/core/phone.h"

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
        engine::Preferences::Open(gridlane::DataFolder::Path() / "preferences.json");
        if (line.headless) {
            gridlane::Phone::Current().secondsUntilDialogsAnswerThemselves = 1;
        }
        if (!line.language.empty()) {
            gridlane::Language::SwitchLanguage(line.language);
        }
        return 0;
    } catch (const gridlane::CommandLineError& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        return 2;
    } catch (const std::filesystem::filesystem_error& error) {
        std::fprintf(stderr, "gridlane: The data folder can't be used. %s\n", error.what());
        return 2;
    }
}
