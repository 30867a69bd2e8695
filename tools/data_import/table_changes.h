// The change logs of an import, table by table.
#pragma once

#include <filesystem>
#include <functional>

namespace gridlane {

/// Remembers the present rows of the design tables. Call the returned function when the tables hold the new rows: it
/// writes a file for each table that has changed.
std::function<void(const std::filesystem::path& assetFolder)> WatchTableChanges();

}  // namespace gridlane
