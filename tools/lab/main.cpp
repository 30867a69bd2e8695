// gridlane-lab lists the scenes for developers; gridlane-lab NAME [options of the game] opens one.
#include <cstdio>

#include "game/run_game.h"
#include "platform/data_folder.h"
#include "platform/own_folder.h"
#include "tools/lab/lab_folder.h"
#include "tools/lab/lab_scenes.h"

namespace gridlane {

namespace {

// The names are padded to 16 characters, so that the descriptions line up in a column.
void ListScenes() {
    std::puts("Usage: gridlane-lab NAME [options of gridlane]\n");
    for (const LabScene& scene : LabScene::All()) {
        fmt::print("  {:<16} {}\n", scene.name, scene.about);
    }
    std::puts("\nThe lab has a data folder and a server of its own: it never touches a player's saved game.");
}

int OpenScene(const std::string& name, CommandLine line) {
    const LabScene* scene = LabScene::Find(name);
    if (!scene) {
        throw CommandLineError(fmt::format("There is no scene '{}'. gridlane-lab alone lists them.", name));
    }
    // Without a folder in the options, the lab takes the game's usual path with "-lab" at the end,
    // which keeps it away from the player's own data.
    if (line.dataFolder.empty()) {
        line.dataFolder = DataFolder::Path().string() + "-lab";
    }
    ClaimLabFolder(line.dataFolder);
    // An opening given in the options still wins over "none".
    if (line.opening.empty()) {
        line.opening = "none";
    }
    line.debug = true;  // so that the server takes debug requests
    EnterOwnFolder();
    return RunGame(line, [scene] { scene->Open(); });
}

}  // namespace

}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace gridlane;
    // The last argument decides, so "NAME --help" lists the scenes as well. With no name given,
    // the first test already ends the check.
    if (count < 2 || std::string_view(arguments[count - 1]) == "--help") {
        ListScenes();
        return 0;
    }
    try {
        return OpenScene(arguments[1], CommandLine::Parse({arguments + 2, arguments + count}));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "gridlane-lab: %s\n", error.what());
        // Wrong usage, such as an unknown scene, exits with 2, other errors with 1. A cast of the
        // pointer gives null where a cast of the reference would throw.
        return dynamic_cast<const CommandLineError*>(&error) ? 2 : 1;
    }
}
