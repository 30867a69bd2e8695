// The timed events as the designers made them: data/sheets/make_events.py writes these sheets.
#pragma once

#include "engine/core/describe.h"
#include "match/prizes/match_prize_list.h"
#include "network/records/event_records.h"
#include "server/calendar.h"

namespace gridlane {

class PrizeGrowth;

/// A row of the sheet "Events".
struct EventDesign {
    /// The number of players on one leaderboard. The tiers of every prize table cover as many places.
    static constexpr int kBucketSize = 50;

    std::string name{}, germanName{};
    std::string lane{};
    int days = 0;
    std::string image{};
    int minLevel = 0, minTrophies = 0;
    int limit = 0;  // the highest rating that a hand may have
    bool noDuplicates = false;
    std::string rule1{}, rule2{};  // card queries that the hand must meet
    int rule1Cars = 0, rule2Cars = 0;
    std::string bonusRule{};
    int bonusPercent = 100;
    GUID tracks1{}, tracks2{}, tracks3{}, tracks4{};
    int ticketMinutes = 0;
    std::string prizeTable{};
    GUID pack{};

    COLUMNS(EventDesign, ("Name", name), ("German Name", germanName), ("Lane", lane), ("Days", days), ("Image", image),
            ("Min Level", minLevel), ("Min Trophies", minTrophies), ("Limit", limit), ("No Duplicates", noDuplicates),
            ("Rule 1", rule1), ("Rule 1 Cars", rule1Cars), ("Rule 2", rule2), ("Rule 2 Cars", rule2Cars),
            ("Bonus Rule", bonusRule), ("Bonus Percent", bonusPercent), ("Tracks 1", tracks1), ("Tracks 2", tracks2),
            ("Tracks 3", tracks3), ("Tracks 4", tracks4), ("Ticket Minutes", ticketMinutes),
            ("Prize Table", prizeTable), ("Pack", pack))
};

class EventDesigns : public Object, public IGoogleWorksheet {
    DESCRIBE(EventDesigns, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// When each event is on. The calendar's entries are the rows of the sheet.
    const Calendar& Schedule() const { return *m_calendar; }
    const std::vector<EventDesign>& Rows() const { return m_rows; }

private:
    std::vector<EventDesign> m_rows;
    std::optional<Calendar> m_calendar;
};

/// The sheet "EventPrizes" has a row for each tier, beginning with the best of each table. A row without places holds
/// the default prizes.
class EventPrizeTables : public Object, public IGoogleWorksheet {
    DESCRIBE(EventPrizeTables, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const RecordList<TieredPrizeDto>& All() const { return m_tables; }
    /// Throws if there is no table of that name.
    const TieredPrizeDto& Named(const std::string& name) const;
    /// The table with the cash that a player gets whose prizes have grown.
    static std::shared_ptr<TieredPrizeDto> Grown(const TieredPrizeDto& table, const PrizeGrowth& growth);

private:
    RecordList<TieredPrizeDto> m_tables;
};

/// The boards on which players turn over prizes for the stars that they win. Each player has one for each event, which
/// goes by their level. The sheet has a board for every fifty levels.
class EventPrizeBoards : public GuidTable<MatchPrizeData> {
    DESCRIBE(EventPrizeBoards, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const MatchPrizeData& ForLevel(int level) const;
};

}  // namespace gridlane
