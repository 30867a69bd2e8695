#include "platform/player_file.h"

#include <algorithm>
#include <filesystem>
#include <system_error>
#include <vector>

#include "platform/data_folder.h"

namespace gridlane {

namespace fs = std::filesystem;

namespace {

std::vector<fs::path>& Names() {
    static std::vector<fs::path> names;
    return names;
}

bool Fits(const std::string& file, const std::string& name) {
    return name.ends_with('*') ? file.starts_with(name.substr(0, name.size() - 1)) : file == name;
}

/// Deletes the files to which the steps lead, and the folders on the way. Returns whether there were any. A folder
/// stays if it holds anything else: the player may have chosen a data folder with things of their own.
bool Delete(const fs::path& folder, fs::path::iterator step, fs::path::iterator end) {
    std::error_code ignored;
    std::vector<fs::path> found;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, ignored)) {
        if (Fits(entry.path().filename().string(), step->string())) {
            found.push_back(entry.path());
        }
    }
    bool hasDeleted = false;
    for (const fs::path& path : found) {
        if (std::next(step) == end || Delete(path, std::next(step), end)) {
            hasDeleted |= fs::remove(path, ignored);
        }
    }
    return hasDeleted;
}

}  // namespace

PlayerFile::PlayerFile(std::string name) {
    Names().emplace_back(std::move(name));
}

bool PlayerFile::MayHold(const std::string& playerId) {
    return !playerId.empty() && std::ranges::all_of(playerId, [](unsigned char c) {
        return c < 128 && (std::isalnum(c) || c == '-' || c == '_');
    });
}

void PlayerFile::DeleteAll() {
    for (const fs::path& name : Names()) {
        Delete(DataFolder::Path(), name.begin(), name.end());
    }
}

}  // namespace gridlane
