// Where the lab keeps its settings, its player and what its scenes write.
#pragma once

#include <filesystem>

namespace gridlane {

/// Marks the folder as the lab's. Its scenes change cards and empty caches, so this throws for a folder that holds
/// files and was never marked: it may be somebody's saved game.
void ClaimLabFolder(const std::filesystem::path& folder);

}  // namespace gridlane
