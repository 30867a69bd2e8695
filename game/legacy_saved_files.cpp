/*
 * Copies a player's files from the legacy folder to the data folder, writes a marker and then
 * deletes the originals. Temporary names show whether an earlier attempt was cut short, and the
 * marker ends the search for good.
 */
#include "game/legacy_saved_files.h"

#include "engine/core/file.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

constexpr const char* kMarker = "sentinal552.dat";  // exists once there is nothing left to move
// Appended to the full name, as in "user.dat.legacy". The stem is then "user.dat", so IsPlayersOwn
// doesn't take an unfinished copy for the real file.
constexpr const char* kUnfinished = ".legacy";

/// Whether this is one of the files that show that a folder holds a player's data.
bool IsPlayersOwn(const fs::path& file) {
    return file.stem() == "deviceid" || file.stem() == "user";
}

std::vector<fs::path> FilesOf(const fs::path& folder) {
    // Collected first, so that callers can delete files without disturbing the iteration.
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        if (entry.is_regular_file()) {
            files.push_back(entry.path());
        }
    }
    return files;
}

/// All folders below that one, and then the folder itself.
std::vector<fs::path> WithFoldersBelow(const fs::path& folder) {
    std::vector<fs::path> folders;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_directory()) {
            folders.push_back(entry.path());
        }
    }
    folders.push_back(folder);
    return folders;
}

bool HasAnythingToMove(const fs::path& legacyFolder, const fs::path& dataFolder) {
    if (legacyFolder == dataFolder || !fs::is_directory(legacyFolder)) {
        return false;
    }
    std::vector<fs::path> present = FilesOf(dataFolder);
    bool wasInterrupted =
        std::ranges::any_of(present, [](const fs::path& file) { return file.extension() == kUnfinished; });
    // A player's file in the data folder normally forbids the move. After an interruption it
    // doesn't: "deviceid" may have its final name while "user.legacy" is still waiting.
    return std::ranges::any_of(FilesOf(legacyFolder), IsPlayersOwn) &&
           (wasInterrupted || std::ranges::none_of(present, IsPlayersOwn));
}

/// The player's own files get their final names last. If copying is interrupted, they are missing, and the next start
/// begins again.
void Copy(const fs::path& from, const fs::path& to) {
    std::vector<fs::path> unfinished;
    for (const fs::path& folder : WithFoldersBelow(from)) {
        fs::path target = to / fs::relative(folder, from);
        fs::create_directories(target);
        for (const fs::path& file : FilesOf(folder)) {
            fs::path copy = target / file.filename();
            // Only files directly in the legacy folder identify the player; those of the same name
            // further down are copied normally.
            if (folder == from && IsPlayersOwn(file)) {
                copy += kUnfinished;
                unfinished.push_back(copy);
            }
            // An interrupted attempt may have left copies, and without this option copy_file would
            // fail on them.
            fs::copy_file(file, copy, fs::copy_options::overwrite_existing);
        }
    }
    for (const fs::path& copy : unfinished) {
        // Removes just the last extension: "user.dat.legacy" becomes "user.dat".
        fs::rename(copy, fs::path(copy).replace_extension());
    }
}

}  // namespace

void CheckForLegacySavedFiles(const fs::path& legacyFolder, const fs::path& dataFolder) {
    if (legacyFolder.empty()) {
        return;
    }
    try {
        fs::path marker = dataFolder / kMarker;
        if (fs::exists(marker)) {
            return;
        }
        bool isMoving = HasAnythingToMove(legacyFolder, dataFolder);
        if (isMoving) {
            Copy(legacyFolder, dataFolder);
        }
        // Stands between copying and deleting. If Copy throws, there is no marker, and the next
        // start tries again with the originals intact. If deleting fails, the leftovers stay but
        // aren't copied again.
        File::Write(marker, "1");
        if (isMoving) {
            for (const fs::path& folder : WithFoldersBelow(legacyFolder)) {
                std::ranges::for_each(FilesOf(folder), [](const fs::path& file) { fs::remove(file); });
            }
        }
    } catch (const std::exception& error) {
        DebugUtils::LogErrorFromStatic(fmt::format("Caught exception in CheckForLegacySavedFiles: {}", error.what()));
    }
}

}  // namespace gridlane
