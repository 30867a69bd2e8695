#include "platform/data_folder.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>

namespace gridlane {

namespace {

namespace fs = std::filesystem;

/// HOME is missing when no desktop or shell has started the program.
fs::path HomeFolder() {
    const char* home = std::getenv("HOME");
    if (home && fs::path(home).is_absolute()) {
        return home;
    }
    const passwd* person = getpwuid(getuid());
    return person ? person->pw_dir : "/";
}

fs::path OwnFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute()) {
        return fs::path(data) / "gridlane";
    }
    return HomeFolder() / ".local/share/gridlane";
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
