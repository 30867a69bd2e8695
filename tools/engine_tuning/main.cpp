// gridlane-engine-tuning [PICTURE.png]: panels for tuning the engine's sound by ear, or only a picture of them.
#include "engine/assets/scene_loader.h"
#include "engine/core/file.h"
#include "engine/core/preferences.h"
#include "engine/program/program.h"
#include "engine/sound/sound_device.h"
#include "engine/view/window.h"
#include "platform/data_folder.h"

int main(int count, char** arguments) {
    using namespace gridlane;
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
    File::Write(count > 1 ? arguments[1] : "engine_tuning.png", window.Read().ToPng());
    return status;
}
