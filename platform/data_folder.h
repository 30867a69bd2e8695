#pragma once

#include <filesystem>

namespace gridlane {

/// Where this player's settings and saved games lie: below the person's own data folder, or where --data says.
class DataFolder {
public:
    /// Exists once asked for; only its owner can look into it.
    static const std::filesystem::path& Path();
    /// Before anything was read from or written to the old one.
    static void Set(std::filesystem::path folder);
};

}  // namespace gridlane
