// Which design sheet fills which table.
#pragma once

#include <filesystem>
#include <span>
#include <string_view>

namespace gridlane {

class LightDependencyInjector;
class Sheet;

struct DesignSheet {
    std::string_view name;  // "Cars" lies in Cars.csv
    /// Makes a new table of the sheet's rows the one that DesignTable<T>() finds.
    void (*load)(const Sheet& sheet);
    void (*bind)(LightDependencyInjector& injector);
};

/// In the order of loading: a cell may be checked against the tables before its own. A new table needs one line here.
std::span<const DesignSheet> DesignSheets();

/// Reads all sheets of the folder. Raises DataImportException for the first cell that is refused.
void LoadDesignSheets(const std::filesystem::path& folder);

/// Each table under its own class, so that it can be injected.
void BindDesignTables(LightDependencyInjector& injector);

}  // namespace gridlane
