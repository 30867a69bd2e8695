/*
 * Reads the ladder sheets into tables. Each row of "Ladders" becomes a LadderDesign, JoinParts
 * then copies in its zones and prizes from the two part sheets, and the designs are laid out in a
 * calendar by lane and length. The part tables must therefore be filled before
 * LadderDesignList::SetEntries runs. A design without rungs or days ends the import with an
 * exception.
 */
#include "server/ladders/ladder_designs.h"

#include <sstream>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "match/ladders/ladder_utils.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

DESCRIBED(LadderCategoryList)
DESCRIBED(LadderDesignList)

namespace {

/// A sheet in which each row belongs to a ladder.
template <class Row>
struct LadderParts : Object, IGoogleWorksheet {
    void SetEntries(const Sheet& sheet) override { rows = ReadRows<Row>(sheet); }

    // Copies the whole table and drops the rows of other ladders, so the rest keep the order of
    // the sheet.
    static std::vector<Row> Of(const LadderDesign& ladder) {
        std::vector<Row> own = DesignTable<LadderParts>()->rows;
        std::erase_if(own, [&](const Row& row) { return row.ladder != ladder.key; });
        return own;
    }

    std::vector<Row> rows;
};

const bool s_sheets = RegisterSheet<LadderCategoryList>("LadderCategories") &&
                      RegisterSheet<LadderParts<LadderZoneRow>>("LadderZones") &&
                      RegisterSheet<LadderParts<LadderPrizeRow>>("LadderPrizes") &&
                      RegisterSheet<LadderDesignList>("Ladders", {"LadderZones", "LadderPrizes"});

void JoinParts(LadderDesign& ladder) {
    ladder.zones = LadderParts<LadderZoneRow>::Of(ladder);
    // NumRungs() is zone size times zones, so this one test catches a lack of either. It also
    // keeps ZoneOf from dividing by zero.
    if (ladder.NumRungs() < 1 || ladder.days < 1) {
        throw DataImportException("The ladder " + ladder.key + " needs days, zones and a zone size");
    }
    // A rung without prizes keeps an empty list. Round 1 goes to index 0.
    ladder.prizes.resize(ladder.NumRungs());
    for (const LadderPrizeRow& prize : LadderParts<LadderPrizeRow>::Of(ladder)) {
        if (prize.round < 1 || prize.round > ladder.NumRungs()) {
            throw DataImportException("The ladder " + ladder.key + " has a prize for a round that it lacks");
        }
        ladder.prizes[prize.round - 1].push_back(prize);
    }
}

}  // namespace

const ChallengeSetData& LadderZoneRow::Races() const {
    // Looked up at each use and not at import, so a wrong GUID shows only when the zone is needed.
    const ChallengeSetData* set = DesignTable<ChallengeSetList>()->GetEntryByGuid(challengeSet);
    if (!set) {
        throw std::logic_error("A zone of " + ladder + " names races that don't exist");
    }
    return *set;
}

// A count goes to the query read last, so each "Query" column must stand before its "Cards"
// column.
void LadderZoneRow::ReadRule(std::string_view header, std::string_view cell) {
    if (cell.empty()) {
        return;
    }
    if (ColumnNumber(header, "Query ")) {
        rules.push_back({std::string(cell)});
    } else if (ColumnNumber(header, "Cards ") && !rules.empty()) {
        detail::ReadCell(cell, rules.back().cards);
    }
}

void LadderPrizeRow::SetType(std::string_view cell) {
    std::optional<PrizeType> named = EnumFromText<PrizeType>(cell);
    if (!named) {
        throw DataImportException("'" + std::string(cell) + "' is no kind of prize");
    }
    type = *named;
}

// "FirstGear 10 or CountryMiles 5" gives two rounds and Or. A single "or" sets the condition of
// the whole lock, and another joining word leaves it at And. An empty cell gives no rounds.
LadderLock LadderLock::Read(std::string_view cell) {
    LadderLock lock;
    std::istringstream words{std::string(cell)};
    for (Round round; words >> round.ladder;) {
        if (!(words >> round.number)) {
            throw DataImportException("'" + round.ladder + "' lacks the number of a round");
        }
        lock.rounds.push_back(round);
        if (std::string joint; words >> joint && joint == "or") {
            lock.condition = LadderRequirementCondition::Or;
        }
    }
    return lock;
}

void LadderCategoryList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<LadderCategoryRow>(sheet), sheet);
}

void LadderDesignList::SetEntries(const Sheet& sheet) {
    m_designs = ReadRows<LadderDesign>(sheet);
    std::vector<Calendar::Entry> entries;
    for (LadderDesign& ladder : m_designs) {
        JoinParts(ladder);
        entries.push_back({ladder.key, ladder.lane, TimeSpan::FromDays(ladder.days)});
    }
    // CalendarRun::entry is later used as an index into m_designs, so both lists must keep the
    // same order.
    m_calendar.emplace("Ladders", entries, TimeSpan::FromHours(LadderAttempts::kDailyTimeForAttemptsRefresh));
}

}  // namespace gridlane
