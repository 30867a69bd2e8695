// Keeps what would leave a real device on this machine: in a folder of the data folder, where the player can find it.
#pragma once

#include <filesystem>
#include <string>

namespace gridlane {

struct Outbox {
    /// Writes a new, numbered file: Put("mails", "mail.txt", ...) writes mails/mail0001.txt. Returns false when that
    /// fails.
    static bool Put(const std::string& folder, const std::string& fileName, std::string_view content);
    /// The same with a copy of a file. Also returns false when there is no such file.
    static bool PutCopy(const std::string& folder, const std::filesystem::path& file);
    /// The next numbered name: "shot.png" gives "shot0008.png" when the highest number in the folder is that of
    /// "shot0007.png".
    static std::string NextName(const std::filesystem::path& folder, const std::filesystem::path& fileName);
};

}  // namespace gridlane
