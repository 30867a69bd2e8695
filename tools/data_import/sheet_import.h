// Takes design sheets that were edited elsewhere into the game's data.
#pragma once

#include <filesystem>

namespace gridlane {

struct SheetImport {
    std::filesystem::path from;                   // the folder with the new sheets; unchanged ones may be missing
    std::filesystem::path into = "data/sheets";   // the folder of the game's own sheets
    std::filesystem::path assetFolder = "build";  // change logs go to Data/ChangeLogs in here

    /// Reads all tables with the new sheets, writes the change logs and replaces the game's sheets. If a cell is
    /// refused, or a server couldn't answer the game with these sheets, it throws DataImportException and writes
    /// nothing.
    void Run() const;
};

}  // namespace gridlane
