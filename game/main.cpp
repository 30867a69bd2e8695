#include <cstdio>

#include "game/command_line.h"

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
        return 0;
    } catch (const gridlane::CommandLineError& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        return 2;
    }
}
