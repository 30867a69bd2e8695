/*
 * Searches upwards from the running program for the game's files and changes the working folder to
 * where they are.
 */
#include "platform/own_folder.h"

namespace gridlane {

void EnterOwnFolder() {
    namespace fs = std::filesystem;
    fs::path program = fs::read_symlink("/proc/self/exe");
    // The parent is taken before the check: for /a/b/game it tries /a/b, /a and /.
    for (fs::path folder = program; folder != folder.root_path();) {
        folder = folder.parent_path();
        if (fs::is_directory(folder / "data/templates")) {
            fs::current_path(folder);
            return;
        }
    }
    // As a last resort the present working folder will do, and stays as it is.
    if (!fs::is_directory("data/templates")) {
        throw std::runtime_error("The game's folder 'data' lies neither beside nor above " + program.string());
    }
}

}  // namespace gridlane
