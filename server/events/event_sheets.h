// The timed events as the designers made them: data/sheets/make_events.py writes these sheets.
#pragma once

#include "engine/core/describe.h"
#include "match/prizes/match_prize_list.h"
#include "network/records/event_records.h"
#include "server/calendar.h"

namespace gridlane {

/// A row of the sheet "Events".
struct EventDesign {
    /// Players on one leaderboard. Every prize table has tiers for so many.
    static constexpr int kBucketSize = 50;

    std::string name{}, germanName{};
    std::string lane{};
    int days = 0;
    std::string image{};
    int minLevel = 0, minTrophies = 0;
    int limit = 0;  // of a hand's rating
    bool noDuplicates = false;
    std::string rule1{}, rule2{};  // queries
    int rule1Cars = 0, rule2Cars = 0;
    std::string bonusRule{};
    int bonusPercent = 100;
    GUID tracks1{}, tracks2{}, tracks3{}, tracks4{};
    int ticketMinutes = 0;
    std::string prizeTable{};
    GUID prizeBoard{}, pack{};

    COLUMNS(EventDesign, ("Name", name), ("German Name", germanName), ("Lane", lane), ("Days", days), ("Image", image),
            ("Min Level", minLevel), ("Min Trophies", minTrophies), ("Limit", limit), ("No Duplicates", noDuplicates),
            ("Rule 1", rule1), ("Rule 1 Cars", rule1Cars), ("Rule 2", rule2), ("Rule 2 Cars", rule2Cars),
            ("Bonus Rule", bonusRule), ("Bonus Percent", bonusPercent), ("Tracks 1", tracks1), ("Tracks 2", tracks2),
            ("Tracks 3", tracks3), ("Tracks 4", tracks4), ("Ticket Minutes", ticketMinutes),
            ("Prize Table", prizeTable), ("Prize Board", prizeBoard), ("Pack", pack))
};

class EventDesigns : public Object, public IGoogleWorksheet {
    DESCRIBE(EventDesigns, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    /// Its entries are the rows.
    const Calendar& Schedule() const { return *m_calendar; }
    const std::vector<EventDesign>& Rows() const { return m_rows; }

private:
    std::vector<EventDesign> m_rows;
    std::optional<Calendar> m_calendar;
};

/// The sheet "EventPrizes" has a row for each tier, the best of a table first; one without places has the default
/// prizes.
class EventPrizeTables : public Object, public IGoogleWorksheet {
    DESCRIBE(EventPrizeTables, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const RecordList<TieredPrizeDto>& All() const { return m_tables; }
    /// Throws when there is none.
    const TieredPrizeDto& Named(const std::string& name) const;

private:
    RecordList<TieredPrizeDto> m_tables;
};

/// What the stars of won matches turn over; a player has one board for each event.
class EventPrizeBoards : public GuidTable<MatchPrizeData> {
    DESCRIBE(EventPrizeBoards, Object)
public:
    void SetEntries(const Sheet& sheet) override;
};

}  // namespace gridlane
