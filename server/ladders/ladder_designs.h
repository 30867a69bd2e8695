// The ladders as their sheets define them, without dates and opponents. data/sheets/make_ladders.py writes the sheets.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/ladders/ladder_requirement_condition.h"
#include "contracts/match/prize_type.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"
#include "server/calendar.h"

namespace gridlane {

class ChallengeSetData;

struct LadderCategoryRow {
    GUID id;
    std::string analyticsName, name, description, picture;
    int priority = 0;

    const GUID& Guid() const { return id; }

    COLUMNS(LadderCategoryRow, ("GUID", id), ("Analytics Name", analyticsName), ("Name", name),
            ("Description", description), ("Picture", picture), ("Priority", priority))
};

struct LadderZoneRow {
    /// How many cards of the hand must match a query.
    struct Rule {
        std::string query;
        int cards = 0;
    };

    std::string ladder;
    GUID challengeSet;
    int handRating = 0;
    std::vector<Rule> rules;

    const ChallengeSetData& Races() const;
    /// Reads a cell of the columns "Query 1", "Cards 1", "Query 2" and so on.
    void ReadRule(std::string_view header, std::string_view cell);

    COLUMNS(LadderZoneRow, ("Ladder", ladder), ("Challenge Set GUID", challengeSet), ("Hand Rating", handRating),
            (ReadRule))
};

struct LadderPrizeRow {
    std::string ladder;
    int round = 0;  // counted from 1
    PrizeType type = PrizeType::NULL_;
    GUID id;
    int amount = 1;
    int maxClaims = 1;  // how often it can be won; 0 for every win

    void SetType(std::string_view cell);

    COLUMNS(LadderPrizeRow, ("Ladder", ladder), ("Round", round), ("Type", SetType), ("GUID", id), ("Amount", amount),
            ("Max Claims", maxClaims))
};

/// What must be won before the ladder opens: "FirstGear 10 or CountryMiles 5" are rounds of other ladders.
struct LadderLock {
    struct Round {
        std::string ladder;
        int number = 0;
    };
    std::vector<Round> rounds;
    LadderRequirementCondition condition = LadderRequirementCondition::And;

    static LadderLock Read(std::string_view cell);
};

struct LadderDesign {
    std::string key;
    GUID category;
    std::string lane;  // the lane of the calendar in which the ladder takes its turn
    int days = 0;
    int priority = 0;
    std::string picture, bossPicture;
    std::string nameEN, nameDE, greetingEN, greetingDE, farewellEN, farewellDE;
    int zoneSize = 0;
    float firstStrength = 0, lastStrength = 0;  // the strength of its first and last opponents: see ComputerHands
    int oneStar = 0, twoStars = 0, threeStars = 0;
    GUID pack;  // the pack that is offered beside the ladder
    LadderLock unlock, reveal;
    GUID entryItem;
    int entryCost = 0, lastRungCost = 0;  // how many items each costs, paid once in a run

    // These come from the other sheets.
    std::vector<LadderZoneRow> zones;
    std::vector<std::vector<LadderPrizeRow>> prizes;  // one list for each rung

    int NumRungs() const { return zoneSize * static_cast<int>(zones.size()); }
    const LadderZoneRow& ZoneOf(int rung) const { return zones.at(rung / zoneSize); }
    int CostOf(int rung) const { return rung == NumRungs() - 1 ? lastRungCost : 0; }
    std::vector<int> StarPoints() const { return {oneStar, twoStars, threeStars}; }

    void SetUnlock(std::string_view cell) { unlock = LadderLock::Read(cell); }
    void SetReveal(std::string_view cell) { reveal = LadderLock::Read(cell); }

    COLUMNS(LadderDesign, ("Key", key), ("Category GUID", category), ("Lane", lane), ("Days", days),
            ("Priority", priority), ("Picture", picture), ("Boss Picture", bossPicture), ("Name EN", nameEN),
            ("Name DE", nameDE), ("Greeting EN", greetingEN), ("Greeting DE", greetingDE), ("Farewell EN", farewellEN),
            ("Farewell DE", farewellDE), ("Zone Size", zoneSize), ("First Strength", firstStrength),
            ("Last Strength", lastStrength), ("Star Points 1", oneStar), ("Star Points 2", twoStars),
            ("Star Points 3", threeStars), ("Pack GUID", pack), ("Unlock", SetUnlock), ("Reveal", SetReveal),
            ("Entry Item GUID", entryItem), ("Entry Cost", entryCost), ("Last Rung Cost", lastRungCost))
};

class LadderCategoryList : public GuidTable<LadderCategoryRow> {
    DESCRIBE(LadderCategoryList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
};

/// The sheet "Ladders", joined with "LadderZones" and "LadderPrizes".
class LadderDesignList : public Object, public IGoogleWorksheet {
    DESCRIBE(LadderDesignList, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    const std::vector<LadderDesign>& Designs() const { return m_designs; }
    /// When each ladder is on. The entries are the designs in their order. Runs begin and end at the time of day when
    /// the attempts are refilled.
    const Calendar& GetCalendar() const { return m_calendar.value(); }
    /// The opponents that were chosen for each run, by rung. They are kept here because they point into the tables, and
    /// so must be dropped when the tables are read again.
    std::map<GUID, std::vector<CardRecordList>>& ChosenOpponents() { return m_chosenOpponents; }

private:
    std::map<GUID, std::vector<CardRecordList>> m_chosenOpponents;
    std::vector<LadderDesign> m_designs;
    std::optional<Calendar> m_calendar;
};

}  // namespace gridlane
