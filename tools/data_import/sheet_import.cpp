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
#include "server/progression/progression_sheets.h"
#include "tools/data_import/table_changes.h"
#include "tools/data_import/trial_start.h"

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
    if (RowsOf<MilestoneTierRow>().empty() || RowsOf<DailyGiftRow>().empty()) {
        throw DataImportException("MilestoneTiers and DailyGifts: there is always a season and a gift");
    }
}

using Names = std::set<std::string_view>;

std::string FileOf(const DesignSheet& sheet) {
    return std::string(sheet.name) + ".csv";
}

/// Fills the tables with the present sheets, and returns those that can't be read. They are no reason to stop, because
/// the import may repair them. The change logs are then incomplete.
Names LoadPresentSheets(const std::filesystem::path& folder) {
    Names unreadable;
    Names withoutTable;
    for (const DesignSheet* sheet : DesignSheets()) {
        try {
            Sheet rows = Sheet::FromFile(folder / FileOf(*sheet));
            if (std::ranges::any_of(sheet->after, [&](auto earlier) { return withoutTable.contains(earlier); })) {
                withoutTable.insert(sheet->name);  // it would look into a table that isn't there
            } else {
                sheet->load(rows);
            }
        } catch (const DataImportException& error) {
            Log::Warning(std::string("One of the present sheets can't be read. ") + error.what());
            unreadable.insert(sheet->name);
            withoutTable.insert(sheet->name);
        }
    }
    return unreadable;
}

/// A column that the game doesn't find counts as empty cells, so a misspelt header would quietly change the game.
void CheckColumns(const Sheet& sheet, const Sheet& present) {
    for (std::string_view column : present.Headers()) {
        if (std::ranges::count(sheet.Headers(), column) == 0) {
            throw DataImportException(fmt::format("{}: the column \"{}\" is missing", sheet.Name(), column));
        }
    }
}

/// Writes all new sheets before it replaces the first old one, so that a full disk can't leave a mixture of both.
void Replace(const std::filesystem::path& folder, const std::map<std::string, std::string>& newSheets) {
    std::filesystem::path waiting = folder / "import";
    std::filesystem::create_directory(waiting);
    try {
        for (const auto& [file, text] : newSheets) {
            File::Write(waiting / file, text);
        }
    } catch (...) {
        std::filesystem::remove_all(waiting);
        throw;
    }
    for (const auto& [file, text] : newSheets) {
        std::filesystem::rename(waiting / file, folder / file);
        Log::Info("Imported " + file);
    }
    std::filesystem::remove_all(waiting);
}

}  // namespace

void SheetImport::Run() const {
    Names unreadable = LoadPresentSheets(into);
    auto writeChangeLogs = WatchTableChanges();

    std::map<std::string, std::string> newSheets;  // the texts by their files
    for (const DesignSheet* sheet : DesignSheets()) {
        std::string file = FileOf(*sheet);
        bool isNew = std::filesystem::exists(from / file);
        Sheet rows = Sheet::FromFile((isNew ? from : into) / file);
        if (isNew) {
            if (!unreadable.contains(sheet->name)) {
                CheckColumns(rows, Sheet::FromFile(into / file));
            }
            newSheets[file] = File::Read(from / file).value();
        }
        sheet->load(rows);
    }
    if (newSheets.empty()) {
        throw DataImportException("There is no design sheet in " + from.string());
    }
    CheckTogether();
    TryStart();
    writeChangeLogs(assetFolder);
    Replace(into, newSheets);
    for (const std::filesystem::path& file : std::filesystem::directory_iterator(from)) {
        if (file.extension() == ".csv" && !newSheets.contains(file.filename())) {
            Log::Warning("Left out, because the game has no such sheet: " + file.filename().string());
        }
    }
}

}  // namespace gridlane
