/*
 * Turns the rows of three design sheets into the calendar of events, the tiered prize tables and
 * the prize boards. Each SetEntries replaces what its class held before, and the lookups depend on
 * it having run. The prize tables are shared by all players, so growing the cash for one of them
 * works on copies, from the table down to the single prize.
 */
#include "server/events/event_sheets.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/sheets/read_rows.h"
#include "network/records/prize_records.h"
#include "player/player_default_user_profile.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

DESCRIBED(EventDesigns)
DESCRIBED(EventPrizeTables)
DESCRIBED(EventPrizeBoards)

namespace {

constexpr int kLevelsOfABoard = 50;
constexpr TimeSpan kChangeOfEvents{18 * TimeSpan::kTicksPerHour};  // the time of day at which events begin and end, UTC

const bool s_sheets = RegisterSheet<EventDesigns>("Events") && RegisterSheet<EventPrizeTables>("EventPrizes") &&
                      RegisterSheet<EventPrizeBoards>("EventPrizeBoards");

struct TierRow {
    std::string table{};
    bool byPercentage = false;
    int places = 0, minTickets = 0, trophies = 0;
    GUID car{}, pack{}, item{};
    int cash = 0, gold = 0, festivalPasses = 0, itemCount = 0;

    COLUMNS(TierRow, ("Table", table), ("By Percentage", byPercentage), ("Places", places), ("Min Tickets", minTickets),
            ("Trophies", trophies), ("Car", car), ("Pack", pack), ("Cash", cash), ("Gold", gold),
            ("Festival Passes", festivalPasses), ("Item", item), ("Item Count", itemCount))
};

RecordList<EventPrizeDto> PrizesOf(const TierRow& row) {
    RecordList<EventPrizeDto> prizes;
    // Gives back a reference to the new prize so that the caller can set an amount too. It stays
    // valid while the list grows, because the list holds pointers.
    auto add = [&prizes](PrizeType type, std::string value) -> EventPrizeDto& {
        EventPrizeDto& prize = *prizes.emplace_back(std::make_shared<EventPrizeDto>());
        prize.prizeType = static_cast<int>(type);
        prize.prizeValue = std::move(value);
        return prize;
    };
    using enum PrizeType;
    for (auto [type, id] : {std::pair{Card, row.car}, {CardPack, row.pack}}) {
        // A column without a valid id means that the row has no such prize. A row with just 500
        // cash and 10 gold gives two prizes, with the values "500" and "10".
        if (id.IsValid()) {
            add(type, id.ToString());
        }
    }
    for (auto [type, amount] : {std::pair{Cash, row.cash}, {Gold, row.gold}, {FestivalPasses, row.festivalPasses}}) {
        if (amount > 0) {
            add(type, std::to_string(amount));
        }
    }
    // An item goes by its count, not by its id: a count of 0 gives no prize even if an item is
    // named.
    if (row.itemCount > 0) {
        add(InventoryItems, row.item.ToString()).prizeAmount = row.itemCount;
    }
    return prizes;
}

void AddTier(TieredPrizeDto& table, const TierRow& row) {
    if (row.places == 0) {
        table.defaultPrizes = PrizesOf(row);
        table.defaultEloPrize = row.trophies;
        return;
    }
    TierDto& tier = *table.tiers.Edit().emplace_back(std::make_shared<TierDto>());
    tier.numPeopleInTier = row.places;
    // The share of a full leaderboard: 5 places of 50 are 10 percent.
    tier.percPeopleInTier = 100.f * static_cast<float>(row.places) / EventDesign::kBucketSize;
    tier.minTicketsForTier = row.minTickets;
    tier.eloPrize = row.trophies;
    tier.prizes = PrizesOf(row);
}

void GrowCash(OptionalRecords<EventPrizeDto>& prizes, const PrizeGrowth& growth) {
    for (std::shared_ptr<EventPrizeDto>& prize : prizes.Edit()) {
        if (prize->prizeType == static_cast<int>(PrizeType::Cash)) {
            // The prize is still shared with the table in the sheet. Without this copy the cash
            // would grow for every player, and again at each call.
            prize = std::make_shared<EventPrizeDto>(*prize);
            prize->prizeValue = growth.Of(PrizeType::Cash, *prize->prizeValue);
        }
    }
}

}  // namespace

void EventDesigns::SetEntries(const Sheet& sheet) {
    m_rows = ReadRows<EventDesign>(sheet);
    std::vector<Calendar::Entry> entries;
    // The entries must stay in the order of the rows and skip none, because
    // ScheduledEvent::DesignOf uses the number of a calendar entry as the index of its row.
    for (const EventDesign& row : m_rows) {
        entries.push_back({row.name, row.lane, TimeSpan::FromDays(row.days)});
    }
    m_calendar.emplace("Events", entries, kChangeOfEvents);
}

void EventPrizeTables::SetEntries(const Sheet& sheet) {
    m_tables.clear();
    for (const TierRow& row : ReadRows<TierRow>(sheet)) {
        // A row is compared with the latest table only, so the rows of one table must stand
        // together. If they were split, a second table with the same name and id would arise, and
        // Named would find the first. The id comes from the name, so renaming a table changes its
        // id. Whether tiers go by percentage is read from a table's first row.
        if (m_tables.empty() || *m_tables.back()->name != row.table) {
            TieredPrizeDto& table = *m_tables.emplace_back(std::make_shared<TieredPrizeDto>());
            table.id = IdFromName("Event prizes " + row.table).ToString();
            table.name = row.table;
            table.tierPlacementAsPercentage = row.byPercentage;
            table.usePrizeTierElo = true;
        }
        AddTier(*m_tables.back(), row);
    }
}

// The name must match exactly. The table belongs to this object and is gone once SetEntries runs
// again.
const TieredPrizeDto& EventPrizeTables::Named(const std::string& name) const {
    auto table = std::ranges::find_if(m_tables, [&name](const auto& one) { return *one->name == name; });
    if (table == m_tables.end()) {
        throw std::out_of_range("No prize table is called " + name);
    }
    return **table;
}

// Copying the table copies the pointers to its tiers, not the tiers. So each tier is copied as
// well before its prizes change. Trophies and all prizes other than cash stay as they are.
std::shared_ptr<TieredPrizeDto> EventPrizeTables::Grown(const TieredPrizeDto& table, const PrizeGrowth& growth) {
    auto grown = std::make_shared<TieredPrizeDto>(table);
    GrowCash(grown->defaultPrizes, growth);
    for (std::shared_ptr<TierDto>& tier : grown->tiers.Edit()) {
        tier = std::make_shared<TierDto>(*tier);
        GrowCash(tier->prizes, growth);
    }
    return grown;
}

void EventPrizeBoards::SetEntries(const Sheet& sheet) {
    Take(ReadRows<MatchPrizeData>(sheet), sheet);
}

// If the first level is 1, levels 1 to 50 get board 0 and level 51 gets board 1. A level below the
// first counts as the first. A level beyond the last board of the sheet makes at() throw.
const MatchPrizeData& EventPrizeBoards::ForLevel(int level) const {
    int first = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().MinLevel();
    return Data().at(static_cast<size_t>(std::max(level - first, 0) / kLevelsOfABoard));
}

}  // namespace gridlane
