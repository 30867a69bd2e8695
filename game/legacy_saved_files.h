// Takes over what older versions of the game saved in a folder that is no longer used.
#pragma once

#include <filesystem>

namespace gridlane {

/// Moves the files to the new folder, once. Settings that exist there already are kept. `legacyFolder` is empty if the
/// platform has no such folder. Call it before anything is saved.
void CheckForLegacySavedFiles(const std::filesystem::path& legacyFolder, const std::filesystem::path& dataFolder);

}  // namespace gridlane
