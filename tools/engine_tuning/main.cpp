// gridlane-engine-tuning [PICTURE.png]: panels for tuning the engine's sound by ear, or only a picture of them.
#include "engine/assets/scene_loader.h"
#include "engine/core/file.h"
#include "engine/core/preferences.h"
#include "engine/program/program.h"
#include "engine/sound/sound_device.h"
#include "engine/view/window.h"
#include "platform/data_folder.h"
#include "tools/usage.h"

int main(int count, char** arguments) {
    using namespace gridlane;
    MindUsage(count, arguments, 0, 1,
              "Usage: gridlane-engine-tuning [PICTURE.png]\n"
              "Opens panels for tuning the engine's sound by ear, or only writes a picture of them.\n");
    Window& window = Window::Open({.title = "Gridlane engine tuning", .offScreen = count > 1});
    // The tool has its own settings file, which the panels may empty.
    std::filesystem::create_directories(DataFolder::Path());
    Preferences::Open(DataFolder::Path() / "engine_tuning.json");
    SoundDevice::Open();
    SceneLoader::Load("EngineTuning", LoadScene::Replace);
    if (!window.IsOffScreen()) {
        return Program::Run();
    }
    int status = Program::Run(30);
    File::Write(arguments[1], window.Read().ToPng());
    return status;
}
