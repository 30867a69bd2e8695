#include "platform/player_file.h"

#include <algorithm>
#include <filesystem>
#include <system_error>
#include <vector>

#include "platform/data_folder.h"

namespace gridlane {

namespace {

std::vector<std::string>& Names() {
    static std::vector<std::string> names;
    return names;
}

bool IsOfAPlayer(const std::string& file) {
    return std::ranges::any_of(Names(), [&](const std::string& name) {
        return name.ends_with('*') ? file.starts_with(name.substr(0, name.size() - 1)) : file == name;
    });
}

}  // namespace

PlayerFile::PlayerFile(std::string name) {
    Names().push_back(std::move(name));
}

bool PlayerFile::MayHold(const std::string& playerId) {
    return !playerId.empty() && std::ranges::all_of(playerId, [](unsigned char c) {
        return c < 128 && (std::isalnum(c) || c == '-' || c == '_');
    });
}

void PlayerFile::DeleteAll() {
    std::error_code ignored;
    std::vector<std::filesystem::path> files;
    for (const std::filesystem::directory_entry& entry :
         std::filesystem::directory_iterator(DataFolder::Path(), ignored)) {
        if (IsOfAPlayer(entry.path().filename().string())) {
            files.push_back(entry.path());
        }
    }
    for (const std::filesystem::path& file : files) {
        std::filesystem::remove_all(file, ignored);
    }
}

}  // namespace gridlane
