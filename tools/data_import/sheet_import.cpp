#include "tools/data_import/sheet_import.h"

#include "engine/core/file.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/sheet.h"
#include "tools/data_import/table_changes.h"

namespace gridlane {

void SheetImport::Run() const {
    try {
        LoadDesignSheets(into);
    } catch (const DataImportException& error) {
        // This is no reason to stop, because the import may repair the sheets. The change logs are then incomplete.
        Log::Warning(std::string("The present sheets can't be read whole. ") + error.what());
    }
    auto writeChangeLogs = WatchTableChanges();

    std::vector<std::string> newFiles;
    for (const DesignSheet* sheet : DesignSheets()) {
        std::string file = std::string(sheet->name) + ".csv";
        bool isNew = std::filesystem::exists(from / file);
        sheet->load(Sheet::FromFile((isNew ? from : into) / file));
        if (isNew) {
            newFiles.push_back(file);
        }
    }
    if (newFiles.empty()) {
        throw DataImportException("There is no design sheet in " + from.string());
    }
    writeChangeLogs(assetFolder);
    for (const std::string& file : newFiles) {
        File::Write(into / file, File::Read(from / file).value());
        Log::Info("Imported " + file);
    }
}

}  // namespace gridlane
