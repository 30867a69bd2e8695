// Which design sheet fills which table. A table says so itself, in its own source file:
//
//   const bool s_sheet = RegisterSheet<ChallengeSetList>("ChallengeSets", {"Challenges"});
#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

class Sheet;

struct DesignSheet {
    std::string_view name;                // "Cars" is the file Cars.csv
    std::vector<std::string_view> after;  // sheets that must be read first, because this one looks into their tables
    /// Fills a new table with the sheet's rows, which DesignTable<T>() finds from then on.
    void (*load)(const Sheet& sheet);
    Object* (*table)();
};

bool RegisterSheet(DesignSheet sheet);

template <class Table>
bool RegisterSheet(std::string_view name, std::vector<std::string_view> after = {}) {
    auto load = [](const Sheet& sheet) {
        auto table = std::make_shared<Table>();
        table->SetEntries(sheet);
        SetDesignTable(std::move(table));
    };
    return RegisterSheet({name, std::move(after), load, []() -> Object* { return DesignTable<Table>(); }});
}

/// All sheets in the order of loading: by name, but each behind those that it needs.
std::vector<const DesignSheet*> DesignSheets();

/// Reads all sheets of the folder. Raises DataImportException for the first cell that isn't accepted.
void LoadDesignSheets(const std::filesystem::path& folder);

}  // namespace gridlane
