#pragma once

#include <filesystem>

namespace gridlane {

/// The folder with this player's settings and saved games. It lies in the person's own data folder, or where --data
/// says.
class DataFolder {
public:
    /// The folder, which is created when it is first asked for. Only its owner can look into it.
    static const std::filesystem::path& Path();
    /// Chooses another folder. Call it before anything is read from or written to the old one.
    static void Set(std::filesystem::path folder);
};

}  // namespace gridlane
