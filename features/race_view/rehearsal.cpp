// The graphics driver compiles a shader anew for each way in which it is drawn, and keeps the result on the disk. One
// takes up to a fifth of a second without a graphics card, so the first races of all would stall again and again.
// Therefore a program of its own, gridlane-rehearsal, draws races that nobody sees while the player is still at the
// first screens. It runs once, and again when the driver or a shader has changed.
#include <filesystem>

#include "contracts/game/i_game_part.h"
#include "contracts/game/module_table.h"
#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/program/start_program.h"
#include "engine/view/graphics_device.h"
#include "engine/view/window.h"
#include "foundation/text/hex_digest.h"
#include "platform/data_folder.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

/// Another text whenever the driver has something new to compile.
std::string DriverAndShaders() {
    const GraphicsDevice& device = GraphicsDevice::Get();
    std::vector<fs::path> files(fs::recursive_directory_iterator(Assets::Root() / "shaders"), {});
    std::ranges::sort(files);
    std::string all = device.name + device.version;
    for (const fs::path& file : files) {
        all += File::Read(file).value_or("");
    }
    return Md5Hex(all);
}

class Rehearsal final : public Object, public IGamePart {
    DESCRIBE(Rehearsal, Object)
public:
    /// The start is over then, and doesn't have to share the processor.
    void OnBootSynced(const GameSyncResponseDto&) override {
        if (Window::Get().IsOffScreen() || std::exchange(m_isChecked, true)) {
            return;
        }
        fs::path last = DataFolder::Path() / "rehearsed";
        if (std::string now = DriverAndShaders(); File::Read(last) != now) {
            StartProgram({fs::read_symlink("/proc/self/exe").replace_filename("gridlane-rehearsal"), last, now});
        }
    }

private:
    bool m_isChecked = false;
};
DESCRIBED(Rehearsal)

const bool s_registered = ModuleTable::Register<Rehearsal>();

}  // namespace

}  // namespace gridlane
