#include "platform/data_folder.h"

#include <unistd.h>

#include <cstdlib>

namespace gridlane {

namespace {

namespace fs = std::filesystem;

fs::path OwnFolder() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && fs::path(data).is_absolute()) {
        return fs::path(data) / "gridlane";
    }
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / ".local/share/gridlane";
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
    Chosen() = std::move(folder);
}

}  // namespace gridlane
