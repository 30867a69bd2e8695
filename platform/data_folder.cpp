#include "platform/data_folder.h"

#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>

namespace gridlane {

namespace {

namespace fs = std::filesystem;

/// HOME is missing when no desktop or shell has started the program. Some accounts have no home folder at all.
std::optional<fs::path> HomeFolder() {
    const passwd* person = getpwuid(getuid());
    for (const char* home :
         std::initializer_list<const char*>{std::getenv("HOME"), person ? person->pw_dir : nullptr}) {
        std::error_code unreadable;
        if (home && fs::path(home).is_absolute() && fs::is_directory(home, unreadable)) {
            return home;
        }
    }
    return std::nullopt;
}

/// A folder among the temporary files, which all accounts share. So it must be ours and nobody else's.
fs::path FolderWithoutHome() {
    fs::path folder = fs::temp_directory_path() / fmt::format("{}-gridlane", getuid());
    mkdir(folder.c_str(), S_IRWXU);
    struct stat facts{};
    if (lstat(folder.c_str(), &facts) != 0 || !S_ISDIR(facts.st_mode) || facts.st_uid != getuid() ||
        (facts.st_mode & (S_IRWXG | S_IRWXO)) != 0) {
        throw std::runtime_error(
            fmt::format("There is no home folder, and {} isn't safe. Choose a folder with --data.", folder.string()));
    }
    Log::Warning(
        fmt::format("There is no home folder. The game is saved in {}, where it may be lost when the machine "
                    "restarts. Choose another folder with --data.",
                    folder.string()));
    return folder;
}

fs::path OwnFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute()) {
        return fs::path(data) / "gridlane";
    }
    std::optional<fs::path> home = HomeFolder();
    return home ? *home / ".local/share/gridlane" : FolderWithoutHome();
}

/// Settings that can't be read would count as missing and be replaced. They are somebody else's if the game was once
/// started as root, for example.
void CheckThatSettingsCanBeRead(const fs::path& folder) {
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        if (entry.path().extension() == ".dat" && access(entry.path().c_str(), R_OK) != 0 && errno == EACCES) {
            throw std::runtime_error(
                fmt::format("You may not read {}, a part of the saved game. Change its owner, or choose another folder "
                            "with --data.",
                            entry.path().string()));
        }
    }
}

fs::path& Chosen() {
    static fs::path folder;
    return folder;
}

}  // namespace

const fs::path& DataFolder::Path() {
    if (Chosen().empty()) {
        Set(OwnFolder());
    }
    return Chosen();
}

void DataFolder::Set(fs::path folder) {
    folder = fs::absolute(folder);
    std::error_code error;
    if (fs::create_directories(folder, error)) {
        fs::permissions(folder, fs::perms::owner_all);
    }
    if (!error && access(folder.c_str(), W_OK | X_OK) != 0) {
        error = {errno, std::generic_category()};
    }
    if (error) {
        throw std::runtime_error(fmt::format("Nothing can be saved in {}: {}", folder.string(), error.message()));
    }
    CheckThatSettingsCanBeRead(folder);
    Chosen() = std::move(folder);
}

}  // namespace gridlane
