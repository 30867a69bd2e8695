#include "tools/data_import/sheet_import.h"

#include "cards/card_list.h"
#include "cards/tables/card_tier_list.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "engine/core/file.h"
#include "features/clubs/tables/club_data_list.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/sheet.h"
#include "player/inventory/item_list.h"
#include "player/inventory/item_types.h"
#include "server/clubs/war_rules.h"
#include "tools/data_import/table_changes.h"

namespace gridlane {

namespace {

/// What no single table can check, and what would keep the server from answering the game.
void CheckTogether() {
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        if (!DesignTable<CardTierList>()->GetTierData(car->Tier())) {
            throw DataImportException(
                fmt::format("CarTiers: there is no row for the tier {} of {}", car->Tier(), car->Name()));
        }
    }
    const auto& mappings = DesignTable<TunableDualLicenceCardMappings>()->TunableCardMappings();
    for (const ItemRow& item : DesignTable<ItemList>()->Data()) {
        if (item.type == kBlueprintTypeName &&
            std::ranges::count(mappings, item.madeFor, &TunableDualLicenceCardMapping::CompletedCardGUID) == 0) {
            throw DataImportException("DualLicenceCarMappings: no car is tuned into that of " + item.analyticsName);
        }
    }
    if (DesignTable<ClubDataList>()->Clubs().size() != war_rules::kFactions) {
        throw DataImportException(fmt::format("ClubFactions: the war is fought by {} factions", war_rules::kFactions));
    }
}

/// A column that the game doesn't find counts as empty cells, so a misspelt header would quietly change the game.
void CheckColumns(const Sheet& sheet, const Sheet& present) {
    for (std::string_view column : present.Headers()) {
        if (std::ranges::count(sheet.Headers(), column) == 0) {
            throw DataImportException(fmt::format("{}: the column \"{}\" is missing", sheet.Name(), column));
        }
    }
}

}  // namespace

void SheetImport::Run() const {
    bool arePresentWhole = false;
    try {
        LoadDesignSheets(into);
        arePresentWhole = true;
    } catch (const DataImportException& error) {
        // This is no reason to stop, because the import may repair the sheets. The change logs are then incomplete.
        Log::Warning(std::string("The present sheets can't be read whole. ") + error.what());
    }
    auto writeChangeLogs = WatchTableChanges();

    std::vector<std::string> newFiles;
    for (const DesignSheet* sheet : DesignSheets()) {
        std::string file = std::string(sheet->name) + ".csv";
        bool isNew = std::filesystem::exists(from / file);
        Sheet rows = Sheet::FromFile((isNew ? from : into) / file);
        if (isNew) {
            if (arePresentWhole) {
                CheckColumns(rows, Sheet::FromFile(into / file));
            }
            newFiles.push_back(file);
        }
        sheet->load(rows);
    }
    if (newFiles.empty()) {
        throw DataImportException("There is no design sheet in " + from.string());
    }
    CheckTogether();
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
