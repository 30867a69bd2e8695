/*
 * Turns the command line into one run of the game and its outcome into an exit status. Help and
 * version are answered without starting the game; otherwise RunGame does the work and calls back
 * to load the main scene.
 */
#include <cstdio>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/assets/scene_loader.h"
#include "game/run_game.h"
#include "platform/own_folder.h"
#include "platform/phone.h"

namespace gridlane {

int Main(const std::vector<std::string>& arguments) {
    CommandLine line = CommandLine::Parse(arguments);
    if (line.help) {
        std::fputs(CommandLine::Help().c_str(), stdout);
        return 0;
    }
    EnterOwnFolder();
    if (line.version) {
        std::printf("gridlane %s\n", Phone::Current().bundleVersion.c_str());
        return 0;
    }
    // The callback refers to the local `line`, which is valid because RunGame calls it before it
    // returns.
    return RunGame(line, [&line] {
        SceneLoader::Load("Main", LoadScene::Replace);
        if (line.debug) {
            Assets::Get<ObjectTemplate>("DebugTools")->Instantiate();
        }
    });
}

}  // namespace gridlane

int main(int count, char** arguments) {
    try {
        // Skips the first argument, the program's own name.
        return gridlane::Main({arguments + 1, arguments + count});
    } catch (const gridlane::CommandLineError& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        // A wrong command line ends with 2, also when RunGame finds the mistake, as with an
        // unknown language. Other exceptions end with 1.
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "gridlane: %s\n", error.what());
        return 1;
    }
}
