#include "game/design_sheets.h"

#include "cards/card_list.h"
#include "cards/tables/card_enum_list.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_ranking_list.h"
#include "cards/tables/card_tags_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/sheet.h"
#include "platform/core/feature_set_collection.h"

namespace gridlane {

namespace {

template <class Table>
void Load(const Sheet& sheet) {
    auto table = std::make_shared<Table>();
    table->SetEntries(sheet);
    SetDesignTable(std::move(table));
}

/// The upgrades of all tiers are one table.
template <int Tier>
void LoadUpgrades(const Sheet& sheet) {
    if (!DesignTable<CardUpgradeLibrary>()) {
        SetDesignTable(std::make_shared<CardUpgradeLibrary>());
    }
    DesignTable<CardUpgradeLibrary>()->SetUpgradeListForTier(Tier, sheet);
}

}  // namespace

std::span<const DesignSheet> DesignSheets() {
    static const DesignSheet sheets[] = {
        {"FeatureSet", Load<FeatureSetCollection>},
        {"CarEnums", Load<CardEnumList>},
        {"CarTags", Load<CardTagsList>},
        {"CarManufacturers", Load<CardManufacturerList>},
        {"CarTiers", Load<CardTierList>},
        {"CarUpgrades1", LoadUpgrades<1>},
        {"CarUpgrades2", LoadUpgrades<2>},
        {"CarUpgrades3", LoadUpgrades<3>},
        {"CarUpgrades4", LoadUpgrades<4>},
        {"CarUpgrades5", LoadUpgrades<5>},
        {"CarUpgrades6", LoadUpgrades<6>},
        {"CarUpgrades7", LoadUpgrades<7>},
        {"Tyres", Load<CardTyreList>},
        {"TyreAccelerationTraction", Load<CardTyreAccelerationTractionDataList>},
        {"SurfaceTractionPenalty", Load<CardSurfaceTractionList>},
        {"DriveTractionBonus", Load<CardDriveTractionList>},
        {"Cars", Load<CardList>},
        {"CarRanking", Load<CardRankingList>},
    };
    return sheets;
}

void LoadDesignSheets(const std::filesystem::path& folder) {
    for (const DesignSheet& sheet : DesignSheets()) {
        sheet.load(Sheet::FromFile(folder / (std::string(sheet.name) + ".csv")));
    }
}

}  // namespace gridlane
