/*
 * Connects each design sheet with the table class that it fills, through one list of names and
 * function pointers. Loading walks the list, reads a CSV file for each line and registers the
 * table where DesignTable finds it. Binding walks the same list and hands the registered tables to
 * an injector. The registered tables are the only link between the two walks, so loading has to
 * come first.
 */
#include "game/design_sheets.h"

#include "cards/card_list.h"
#include "cards/filters/card_group.h"
#include "cards/packs/card_pack_list.h"
#include "cards/tables/card_enum_list.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_ranking_list.h"
#include "cards/tables/card_tags_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "foundation/dependency_injector.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/sheet.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"
#include "match/races/stat_coeff_list.h"
#include "platform/feature_sets/feature_set_collection.h"
#include "player/player_default_user_profile.h"
#include "player/player_level_list.h"
#include "player/player_level_scaling_conversion_list.h"

namespace gridlane {

namespace {

// The table is registered only after its rows were accepted. If SetEntries raises an exception,
// the table registered before, if any, stays in place.
template <class Table>
void Load(const Sheet& sheet) {
    auto table = std::make_shared<Table>();
    table->SetEntries(sheet);
    SetDesignTable(std::move(table));
}

/// The upgrades of all tiers are one table.
template <int Tier>
void LoadUpgrades(const Sheet& sheet) {
    // Whichever tier comes first creates the library, and the others add to it. Loading the sheets
    // a second time keeps this library and sets its tiers again, whereas Load puts a new table in
    // place of the old one.
    if (!DesignTable<CardUpgradeLibrary>()) {
        SetDesignTable(std::make_shared<CardUpgradeLibrary>());
    }
    // The tier is a template parameter because DesignSheet holds plain function pointers, which
    // can't carry a value along: the line "CarUpgrades3" names LoadUpgrades<3>.
    DesignTable<CardUpgradeLibrary>()->SetUpgradeListForTier(Tier, sheet);
}

// Looks the table up when it is called, not when the list is built, so a table that hasn't been
// loaded by then is passed on as null. The seven upgrade lines all bind the same library.
template <class Table>
void Bind(LightDependencyInjector& injector) {
    injector.Bind<Table>(DesignTable<Table>());
}

}  // namespace

// The array is static, so the span stays valid for the whole run.
std::span<const DesignSheet> DesignSheets() {
    static const DesignSheet sheets[] = {
        {"FeatureSet", Load<FeatureSetCollection>, Bind<FeatureSetCollection>},
        {"CarEnums", Load<CardEnumList>, Bind<CardEnumList>},
        {"CarTags", Load<CardTagsList>, Bind<CardTagsList>},
        {"CarManufacturers", Load<CardManufacturerList>, Bind<CardManufacturerList>},
        {"CarTiers", Load<CardTierList>, Bind<CardTierList>},
        {"CarUpgrades1", LoadUpgrades<1>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades2", LoadUpgrades<2>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades3", LoadUpgrades<3>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades4", LoadUpgrades<4>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades5", LoadUpgrades<5>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades6", LoadUpgrades<6>, Bind<CardUpgradeLibrary>},
        {"CarUpgrades7", LoadUpgrades<7>, Bind<CardUpgradeLibrary>},
        {"Tyres", Load<CardTyreList>, Bind<CardTyreList>},
        {"TyreAccelerationTraction", Load<CardTyreAccelerationTractionDataList>,
         Bind<CardTyreAccelerationTractionDataList>},
        {"SurfaceTractionPenalty", Load<CardSurfaceTractionList>, Bind<CardSurfaceTractionList>},
        {"DriveTractionBonus", Load<CardDriveTractionList>, Bind<CardDriveTractionList>},
        {"Cars", Load<CardList>, Bind<CardList>},
        {"CarRanking", Load<CardRankingList>, Bind<CardRankingList>},
        {"CarGroups", Load<CardGroupList>, Bind<CardGroupList>},
        {"CarPacks", Load<CardPackList>, Bind<CardPackList>},
        {"CarSlotPacks", Load<CardSlotPackList>, Bind<CardSlotPackList>},
        {"DualLicenceRarityConfig", Load<TunableCardRequirementsList>, Bind<TunableCardRequirementsList>},
        {"DualLicenceCarMappings", Load<TunableDualLicenceCardMappings>, Bind<TunableDualLicenceCardMappings>},
        {"Challenges", Load<ChallengeList>, Bind<ChallengeList>},
        {"ChallengeSets", Load<ChallengeSetList>, Bind<ChallengeSetList>},
        {"StatCoefficients", Load<StatCoeffList>, Bind<StatCoeffList>},
        {"PlayerDefaultUserProfile", Load<PlayerDefaultUserProfile>, Bind<PlayerDefaultUserProfile>},
        {"PlayerLevels", Load<PlayerLevelList>, Bind<PlayerLevelList>},
        {"PlayerRQScalingTable", Load<PlayerLevelScalingConversionList>, Bind<PlayerLevelScalingConversionList>},
    };
    return sheets;
}

void LoadDesignSheets(const std::filesystem::path& folder) {
    for (const DesignSheet& sheet : DesignSheets()) {
        // An exception ends the walk midway: if "Cars" is refused, the tables of the lines above
        // it are already registered, while those below are as they were before the call.
        sheet.load(Sheet::FromFile(folder / (std::string(sheet.name) + ".csv")));
    }
}

void BindDesignTables(LightDependencyInjector& injector) {
    for (const DesignSheet& sheet : DesignSheets()) {
        sheet.bind(injector);
    }
}

}  // namespace gridlane
