/*
 * Remembers the rows of the design tables and later writes logs of how the present rows differ
 * from them. Each watch is a closure that takes a table's rows when it is made and, when called,
 * passes them with the present rows to DataListHelper::DiffFields. A RowMatching tells which old
 * and new rows belong together and how they are titled. WatchTableChanges has to run before the
 * new sheets are loaded and the function it returns after that, because both read whatever the
 * tables hold at that moment. The text about the cars is divided among several files by member
 * names.
 */
#include "tools/data_import/table_changes.h"

#include <sstream>

#include "cards/card_list.h"
#include "cards/filters/card_group.h"
#include "cards/packs/card_pack_list.h"
#include "cards/tables/card_enum_list.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_tags_list.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "match/prizes/match_prize_list.h"
#include "match/races/challenge_list.h"
#include "match/races/challenge_set_list.h"
#include "player/player_default_user_profile.h"
#include "player/player_level_list.h"
#include "player/player_level_scaling_conversion_list.h"
#include "tools/data_import/data_list_helper.h"

namespace gridlane {

namespace {

using Keys = std::vector<std::string>;

/// Watches the rows of a table; `rows` is its getter. The result tells what has changed since then.
template <class Row, class Table, class Getter>
std::function<std::string()> Watch(Getter rows, const RowMatching<Row>& matching) {
    // The table is looked up at each call, so this one lambda gives the old rows first and the new
    // ones later. A null table counts as one without rows, so a present sheet that couldn't be
    // read doesn't stop the import. The lambda returns by value: a getter that returns a reference
    // to a vector still yields a copy, which loading new rows can't change.
    auto current = [rows] {
        const Table* table = DesignTable<Table>();
        return table ? std::invoke(rows, *table) : std::vector<Row>();
    };
    // `before` is filled here, once, while current() in the body runs when the result is called.
    // `matching` is captured by value because callers pass temporaries, such as the result of
    // ByGuid, that are gone by then.
    return [current, matching, before = current()] { return DataListHelper::DiffFields(before, current(), matching); };
}

/// Watches a list of words. If it was empty before or is empty now, nothing is reported.
template <class Getter>
std::function<std::string()> WatchWords(Getter words) {
    // The text is the whole row, so a respelt word doesn't match its old form, and there is no
    // second way to pair them.
    static const RowMatching<std::string> byText{
        .isSame = std::equal_to<>(),
        .isProbablySame = nullptr,
        .prefix = [](const std::string& text) { return text; },
        .missing = [](const std::string& text) { return "PREVIOUS ENTRY " + text + " CAN NOT BE FOUND!\n\n"; }};
    // The null test comes first, because `->*` on a null table would be undefined.
    auto isEmpty = [words] { return !DesignTable<CardEnumList>() || (DesignTable<CardEnumList>()->*words)().empty(); };
    // `wasEmpty` keeps the state at the time of watching; isEmpty() is asked again when the
    // changes are wanted.
    return [isEmpty, wasEmpty = isEmpty(), changes = Watch<std::string, CardEnumList>(words, byText)] {
        if (wasEmpty || isEmpty()) {
            // If the list was empty at both times, the message names oldList, since `wasEmpty`
            // decides.
            Log::Error(fmt::format("{} is empty or null, cannot produce diff", wasEmpty ? "oldList" : "newList"));
            return std::string();
        }
        return changes();
    };
}

/// The row's name as it is in the sheet, not translated.
template <class Row>
std::string NameOnSheet(const Row& row) {
    // Decided at compile time: a row type whose m_nameLocalisationKey can be accessed here gives
    // that key, and any other type must have a Name().
    if constexpr (requires { row.m_nameLocalisationKey; }) {
        return row.m_nameLocalisationKey;
    } else {
        return row.Name();
    }
}

/// Rows are the same if they have the same GUID, and probably the same if they have the same name.
template <class Row>
RowMatching<Row> ByGuid(const std::string& kind) {
    // `kind` is captured by value below, because the argument is a temporary string made from a
    // literal such as "CARD", while the matching lives on in the watch.
    return {.isSame = [](const Row& before, const Row& now) { return before.Guid() == now.Guid(); },
            .isProbablySame = [](const Row& before, const Row& now) { return NameOnSheet(before) == NameOnSheet(now); },
            .prefix = [](const Row& row) { return NameOnSheet(row) + ":"; },
            .missing =
                [kind](const Row& row) {
                    return fmt::format("PREVIOUS {} WITH GUID {} CAN NOT BE FOUND!\n\n", kind, row.Guid().ToString());
                }};
}

// A tag that is renamed but keeps bit value 4 is the same row. One that keeps its name and moves
// from 4 to 8 is probably the same.
const RowMatching<CardTagsData> kByBitValue{
    .isSame = [](const CardTagsData& before, const CardTagsData& now) { return before.BitValue() == now.BitValue(); },
    .isProbablySame = [](const CardTagsData& before, const CardTagsData& now) { return before.Name() == now.Name(); },
    .prefix = [](const CardTagsData& tag) { return tag.Name() + ":"; },
    .missing =
        [](const CardTagsData& tag) { return "PREVIOUS CARD TAG WITH NAME " + tag.Name() + " CAN NOT BE FOUND!\n\n"; }};

const RowMatching<CardPackData> kByPack{
    .isSame = [](const CardPackData& before, const CardPackData& now) { return before.Guid() == now.Guid(); },
    .isProbablySame =
        [](const CardPackData& before, const CardPackData& now) {
            // The name alone isn't enough: packs of one name but different types are not taken for
            // each other.
            return before.Name() == now.Name() && before.Type() == now.Type();
        },
    .prefix = [](const CardPackData& pack) { return pack.Name() + ":"; },
    .missing =
        [](const CardPackData& pack) {
            return fmt::format("PREVIOUS CARD PACK {} WITH GUID {} CAN NOT BE FOUND!\n\n", pack.Name(),
                               pack.Guid().ToString());
        }};

// The quantity is the key and the price the second clue: a pack of 5 slots for 100 that becomes 6
// slots for 100 is probably the same pack.
const RowMatching<CardSlotPackData> kByQuantity{
    .isSame = [](const auto& before, const auto& now) { return before.Quantity() == now.Quantity(); },
    .isProbablySame = [](const auto& before, const auto& now) { return before.CashCost() == now.CashCost(); },
    .prefix = [](const auto& pack) { return fmt::format("{} Slots:", pack.Quantity()); },
    .missing =
        [](const auto& pack) {
            return fmt::format("PREVIOUS CARD SLOT PACK WITH QUANTITY {} CAN NOT BE FOUND!\n\n", pack.Quantity());
        }};

// Both tiers together are the key, so two rows may share a stock tier. A row whose pair changes
// has no second clue that ties it to its old form.
const RowMatching<TunableCardRequirementData> kByTiers{
    .isSame =
        [](const auto& before, const auto& now) {
            return before.StockCardTier() == now.StockCardTier() &&
                   before.CompletedCardTier() == now.CompletedCardTier();
        },
    .isProbablySame = nullptr,
    .prefix = [](const auto& row) { return fmt::format("{}->{}:", row.StockCardTier(), row.CompletedCardTier()); },
    .missing =
        [](const auto& row) {
            return fmt::format("PREVIOUS Tuner Card Requirements Mapping {} -> {} CAN NOT BE FOUND!\n\n",
                               row.StockCardTier(), row.CompletedCardTier());
        }};

// A stock car that is now tuned into a different car counts as another mapping, not as a changed
// one.
const RowMatching<TunableDualLicenceCardMapping> kByBothCars{
    .isSame =
        [](const auto& before, const auto& now) {
            return before.StockCardGUID() == now.StockCardGUID() &&
                   before.CompletedCardGUID() == now.CompletedCardGUID();
        },
    .isProbablySame = nullptr,
    .prefix = [](const auto& row) { return fmt::format("{}->{}:", row.StockCardGUID(), row.CompletedCardGUID()); },
    .missing =
        [](const auto& row) {
            return fmt::format("PREVIOUS Tunable Card Requirements Mapping {} -> {} CAN NOT BE FOUND!\n\n",
                               row.StockCardGUID(), row.CompletedCardGUID());
        }};

/// There is only one profile, so the old one always belongs to the new one.
const RowMatching<PlayerDefaultUserProfileData> kTheOnlyOne{.isSame = [](const auto&, const auto&) { return true; },
                                                            .isProbablySame = nullptr,
                                                            .prefix = [](const auto&) { return "Entry : "; },
                                                            .missing = [](const auto&) { return "Missing : "; }};

// The required XP is in the title but not in the key, so a level whose requirement changes still
// finds its old row.
const RowMatching<PlayerLevelData> kByLevel{
    .isSame = [](const auto& before, const auto& now) { return before.Level() == now.Level(); },
    .isProbablySame = nullptr,
    .prefix =
        [](const auto& row) { return fmt::format("Level {}, XP-Required {}", row.Level(), row.XPRequiredToLevelUp()); },
    .missing = [](const auto& row) { return fmt::format("PREVIOUS LEVEL {} CAN NOT BE FOUND!\n\n", row.Level()); }};

// Only Levelv1 ties the rows together, so a change to any other member leaves them paired.
const RowMatching<PlayerLevelScalingData> kByLevelv1{
    .isSame = [](const auto& before, const auto& now) { return before.Levelv1() == now.Levelv1(); },
    .isProbablySame = nullptr,
    .prefix = [](const auto& row) { return fmt::format("Levelv1 {} ", row.Levelv1()); },
    .missing = [](const auto& row) { return fmt::format("PREVIOUS LEVELv1 {} CAN NOT BE FOUND!\n\n", row.Levelv1()); }};

/// The texts by which the lines about these members of a car are found. "Name[" stands for a list, whose lines name its
/// elements.
Keys Members(std::string_view names) {
    Keys keys;
    std::istringstream list{std::string(names)};
    for (std::string name; std::getline(list, name, ',');) {
        // "TOPSPEED" becomes " TOPSPEED ", and its leading space keeps it from matching inside
        // "TIMETOTOPSPEED". "PERFORMANCEFINGERPRINTS[" gets no space at the end, because an index
        // follows, as in "PERFORMANCEFINGERPRINTS[0]". Names are split at commas only and not
        // trimmed: "60-0 TIME" stays whole, but a space after a comma would become part of the
        // key.
        keys.push_back(" " + name + (name.ends_with('[') ? "" : " "));
    }
    return keys;
}

// The names are in capitals, as DifferenceLines::Label writes them. Each piece of the literal but
// the last must end with a comma, or the names on both sides of the break would join into one. A
// new member of a car needs its name in one of these lists for its lines to be found.
const Keys kPerformance = Members(
    "TYRES,60-0 DISTANCE,60-0 TIME,GRIP,AGILITY,MASS,WIDTH,HEIGHT,CD,TRACTION CONTROL,ABS,SPEED LIMITER,HILL ABILITY,"
    "CURVE FACTOR A MAX UPGRADE PERCENT,CURVE FACTOR B MAX UPGRADE PERCENT,TOP SPEED MAX UPGRADE PERCENT,"
    "CURVE FACTOR A MODIFIER,CURVE FACTOR B MODIFIER,CURVE FACTOR TOP SPEED MODIFIER,DRIVETYPE,GROUNDCLEARANCE,"
    "ACCELPOINT1TIME,ACCELPOINT1SPEED,ACCELPOINT2TIME,ACCELPOINT2SPEED,TIMETOTOPSPEED,TOPSPEED,"
    "PERFORMANCEFINGERPRINTS[");
// kCarLogs copies this list and the one above during static initialisation, which follows the
// order in the file, so both must stay above it.
const Keys kNonPerformance = Members(
    "MANUFACTURER DISPLAY NAME,MODEL,YEAR,COLLECTION,IMAGENAME,USE DEFAULT IMAGE,HORSEPOWER,TORQUE,SEATS,DESCRIPTION,"
    "GAMECARMODEL,MODEL SCALE,MODELCOLORSTRING,COUNTRY,CARDTYPE,CARTYPE,ENGINEPOSITION,PRIMARYBODYSTYLE,"
    "SECONDARYBODYSTYLE,FUEL,ENGINETYPE,LICENCETYPE,GUID,MANUFACTURERGUID");

/// The changes of the cars are sorted into four files.
const std::pair<const char*, Keys> kCarLogs[] = {{"CardList_TAGS_", Members("TAGS")},
                                                 {"CardList_PERFORMANCE_", kPerformance},
                                                 {"CardList_RQ_RARITY_", Members("TIER,HAND RATING")},
                                                 {"CardList_NON_PERFORMANCE_", kNonPerformance}};

}  // namespace

std::function<void(const std::filesystem::path&)> WatchTableChanges() {
    // Kept out of `tables`, because this text is divided by kCarLogs, while each entry of `tables`
    // goes to one file.
    auto cars = Watch<CardData, CardList>(&CardList::Data, ByGuid<CardData>("CARD"));
    auto makers = Watch<CardManufacturerData, CardManufacturerList>(&CardManufacturerList::Data,
                                                                    ByGuid<CardManufacturerData>("CARD MANUFACTURER"));
    auto byPrize = ByGuid<FestivalPrizeData>("FESTIVAL PRIZE");
    // Must be set before `byPrize` is handed to Watch, which keeps a copy of its own.
    byPrize.compareNested = true;
    std::vector<std::pair<std::string, std::function<std::string()>>> tables{
        {"CardManufacturers_", makers},
        {"CardTags_", Watch<CardTagsData, CardTagsList>(&CardTagsList::CardTagsDatas, kByBitValue)},
        {"CardGroups_",
         Watch<CardGroupData, CardGroupList>(&CardGroupList::CardGroups, ByGuid<CardGroupData>("CARD GROUP"))},
        {"CardPacks_", Watch<CardPackData, CardPackList>(&CardPackList::DesignedCardPacks, kByPack)},
        {"CardSlotPacks_", Watch<CardSlotPackData, CardSlotPackList>(&CardSlotPackList::CardSlotPacks, kByQuantity)},
        {"TunerCardRequirementsData", Watch<TunableCardRequirementData, TunableCardRequirementsList>(
                                          &TunableCardRequirementsList::GetList, kByTiers)},
        {"DualLicenceTunableCardMappings", Watch<TunableDualLicenceCardMapping, TunableDualLicenceCardMappings>(
                                               &TunableDualLicenceCardMappings::TunableCardMappings, kByBothCars)},
        {"Enums_DriveTypes_", WatchWords(&CardEnumList::DriveTypes)},
        {"Enums_CountryTypes_", WatchWords(&CardEnumList::CountryTypes)},
        {"Enums_FuelTypes_", WatchWords(&CardEnumList::FuelTypes)},
        {"Challenges_", Watch<ChallengeData, ChallengeList>(&ChallengeList::Rows, ByGuid<ChallengeData>("CHALLENGE"))},
        {"ChallengeSets_", Watch<ChallengeSetData, ChallengeSetList>(&ChallengeSetList::ChallengeSets,
                                                                     ByGuid<ChallengeSetData>("CHALLENGE SET"))},
        {"Locations_", Watch<LocationData, LocationList>(&LocationList::Locations, ByGuid<LocationData>("LOCATION"))},
        {"Matches_", Watch<MatchData, MatchList>(&MatchList::Matches, ByGuid<MatchData>("MATCH"))},
        {"Opponents_", Watch<OpponentData, OpponentList>(&OpponentList::Opponents, ByGuid<OpponentData>("OPPONENT"))},
        {"MatchPrizes_", Watch<MatchPrizeData, MatchPrizeList>(&MatchPrizeList::MatchPrizes,
                                                               ByGuid<MatchPrizeData>("MATCH PRIZE BOARD"))},
        {"Festivals_",
         Watch<FestivalData, FestivalsDataList>(&FestivalsDataList::Data, ByGuid<FestivalData>("FESTIVAL"))},
        {"FestivalAreas_",
         Watch<FestivalAreaData, FestivalAreaDataList>(&FestivalAreaDataList::Data, ByGuid<FestivalAreaData>("AREA"))},
        {"FestivalMatches_", Watch<FestivalMatchData, FestivalMatchDataList>(&FestivalMatchDataList::Data,
                                                                             ByGuid<FestivalMatchData>("MATCH"))},
        {"FestivalOpponents_",
         Watch<OpponentData, FestivalOpponentList>(&FestivalOpponentList::Data, ByGuid<OpponentData>("OPPONENT"))},
        {"FestivalPrizes_", Watch<FestivalPrizeData, FestivalPrizesDataList>(&FestivalPrizesDataList::Data, byPrize)},
        {"PlayerDefaultUserProfile_",
         Watch<PlayerDefaultUserProfileData, PlayerDefaultUserProfile>(
             [](const PlayerDefaultUserProfile& table) { return std::vector{table.DefaultUserProfile()}; },
             kTheOnlyOne)},
        {"PlayerLevels_", Watch<PlayerLevelData, PlayerLevelList>(&PlayerLevelList::Levels, kByLevel)},
        {"PlayerLevelScalingData_", Watch<PlayerLevelScalingData, PlayerLevelScalingConversionList>(
                                        &PlayerLevelScalingConversionList::LevelScalingData, kByLevelv1)},
    };
    // The watches are captured by value, since the local ones end with this function.
    return [cars, tables](const std::filesystem::path& assetFolder) {
        // Taken once, so that all files of one import end in the same time.
        std::string time = TimeUtils::GetDateNowTimestamp() + ".txt";
        // The cars are compared once here, and the exports below pick their lines from that one
        // result.
        DataImportDiffFileExporter carChanges(assetFolder, cars());
        for (const auto& [fileName, keys] : kCarLogs) {
            carChanges.Export(fileName + time, keys);
        }
        for (const auto& [fileName, changes] : tables) {
            // Calling changes() compares the remembered rows with those the table holds now.
            DataImportDiffFileExporter(assetFolder, changes()).Export(fileName + time);
        }
    };
}

}  // namespace gridlane
