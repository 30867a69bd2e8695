#include "tools/data_import/sheet_import.h"

#include "cards/card_list.h"
#include "cards/tables/card_tier_list.h"
#include "engine/core/file.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/sheet.h"
#include "tools/data_import/table_changes.h"

namespace gridlane {

namespace {

/// No single table can check this.
void CheckTiersOfCars() {
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        if (!DesignTable<CardTierList>()->GetTierData(car->Tier())) {
            throw DataImportException(
                fmt::format("CarTiers: there is no row for the tier {} of {}", car->Tier(), car->Name()));
        }
    }
}

}  // namespace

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
    CheckTiersOfCars();
    writeChangeLogs(assetFolder);
    for (const std::string& file : newFiles) {
        File::Write(into / file, File::Read(from / file).value());
        Log::Info("Imported " + file);
    }
    for (const std::filesystem::path& file : std::filesystem::directory_iterator(from)) {
        if (file.extension() == ".csv" && std::ranges::count(newFiles, file.filename().string()) == 0) {
            Log::Warning("Left out, because the game has no such sheet: " + file.filename().string());
        }
    }
}

}  // namespace gridlane
