// The change logs of an import, table by table.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace gridlane {

/// Remembers the rows that the design tables hold now. Call the result when they hold the new ones: it writes a file
/// for each table that has changed.
std::function<void(const std::filesystem::path& assetFolder)> WatchTableChanges();

}  // namespace gridlane
