/*
 * Claims a folder by writing a mark file into it, which lets later calls return at once.
 */
#include "tools/lab/lab_folder.h"

#include "engine/core/file.h"

namespace gridlane {

void ClaimLabFolder(const std::filesystem::path& folder) {
    namespace fs = std::filesystem;
    const fs::path mark = folder / "lab.txt";
    if (fs::exists(mark)) {
        return;
    }
    // With an error code, a missing folder yields an empty iteration instead of an exception, and
    // is created below.
    std::error_code missing;
    if (std::ranges::any_of(fs::directory_iterator(folder, missing),
                            [](auto& entry) { return entry.is_regular_file(); })) {
        throw std::runtime_error(folder.string() + " may hold a player's saved game. Name an empty folder by --data.");
    }
    // True only if the folder is new, so an existing one keeps its permissions.
    if (fs::create_directories(folder)) {
        fs::permissions(folder, fs::perms::owner_all);
    }
    File::Write(mark, "The data folder of gridlane-lab. It can be deleted at any time.\n");
}

}  // namespace gridlane
