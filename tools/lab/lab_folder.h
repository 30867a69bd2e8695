// The folder in which the lab keeps its settings, its player and what its scenes write.
#pragma once

#include <filesystem>

namespace gridlane {

/// Marks the folder as the lab's. The lab's scenes change cards and empty caches. So this throws if the folder isn't
/// marked and already holds files, which may be somebody's saved game.
void ClaimLabFolder(const std::filesystem::path& folder);

}  // namespace gridlane
