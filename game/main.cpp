#include <cstdio>

#include "game/command_line.h"
#include "game/start_server.h"
#include "platform/core/data_folder.h"
#include "platform/core/language.h"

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
