// Takes design sheets over into the game's data.
#pragma once

#include <filesystem>

namespace gridlane {

struct SheetImport {
    std::filesystem::path from;                   // holds the new sheets; those that haven't changed may be missing
    std::filesystem::path into = "data/sheets";   // the game's own
    std::filesystem::path assetFolder = "build";  // change logs go to Data/ChangeLogs in here

    /// Reads all tables with the new sheets, writes the change logs and replaces the game's sheets. Raises
    /// DataImportException when a cell is refused: then nothing is written.
    void Run() const;
};

}  // namespace gridlane
