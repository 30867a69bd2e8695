// What older versions of the game saved, in a folder that this one no longer uses.
#pragma once

#include <filesystem>

namespace gridlane {

/// Moves it over, once. Settings that the new folder has already win. `legacyFolder` is empty where the platform has no
/// such folder. Call it before anything is saved.
void CheckForLegacySavedFiles(const std::filesystem::path& legacyFolder, const std::filesystem::path& dataFolder);

}  // namespace gridlane
