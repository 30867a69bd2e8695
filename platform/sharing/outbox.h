// What would leave the device stays on this machine: in a folder of the data folder, where the player can find it.
#pragma once

#include <filesystem>
#include <string>

namespace gridlane {

struct Outbox {
    /// Into a new, numbered file: Put("mails", "mail.txt", ...) writes mails/mail0001.txt. False when that fails.
    static bool Put(const std::string& folder, const std::string& fileName, std::string_view content);
    /// False also when there is no such file.
    static bool PutCopy(const std::string& folder, const std::filesystem::path& file);
    /// "shot.png" gives "shot0008.png" where the highest so far is "shot0007.png".
    static std::string NextName(const std::filesystem::path& folder, const std::filesystem::path& fileName);
};

}  // namespace gridlane
