/*
 * Fills the tables of lesson packs and lessons from their sheets. The Set methods turn the text of
 * a cell into what the row needs, in most cases by looking up names in other tables. Rows keep
 * pointers into those tables, so these must be filled first and stay in place while the lessons
 * are in use.
 */
#include "server/onboarding/lesson_list.h"

#include <algorithm>
#include <regex>

#include "cards/card_list.h"
#include "engine/core/format.h"
#include "foundation/data_import_exception.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "match/races/challenge_set_list.h"
#include "player/inventory/item_list.h"

namespace gridlane {

DESCRIBED(LessonPackList)
DESCRIBED(LessonList)

namespace {

// The names in braces are the sheets that the cells refer to. Lessons name cars too, but
// LessonPacks already lists that sheet.
const bool s_sheets = RegisterSheet<LessonPackList>("LessonPacks", {"Cars", "Items"}) &&
                      RegisterSheet<LessonList>("Lessons", {"LessonPacks", "ChallengeSets"});

std::vector<std::string> Entries(std::string_view cell) {
    std::vector<std::string> entries;
    while (!cell.empty()) {
        // The last entry has no separator after it, so both cuts are limited to what is left of
        // the cell. An empty cell gives no entries, and "A,B" without a space stays a single one.
        size_t end = std::min(cell.find(", "), cell.size());
        entries.emplace_back(cell.substr(0, end));
        cell.remove_prefix(std::min(end + 2, cell.size()));
    }
    return entries;
}

template <class Rows, class Name>
const auto& Named(const Rows& rows, std::string_view name, Name nameOf) {
    auto row = std::ranges::find(rows, name, nameOf);
    if (row == rows.end()) {
        throw DataImportException(Format("There is no '{0}'", std::string(name)));
    }
    return *row;
}

LessonCar ReadCar(const std::string& entry) {
    static const std::regex kUpgraded(R"((.*) engine ([1-3])\.([0-3]))");
    std::smatch parts;
    // "Girandola 1957 engine 1.3" is looked up as "Girandola 1957" and gets the indices 0 and 3,
    // since only the first number is counted from 1. An entry that doesn't fit the pattern, such
    // as one with "engine 4.0", is looked up whole, and throws if no car has that name.
    bool isUpgraded = std::regex_match(entry, parts, kUpgraded);
    auto modelAndYear = [](const CardData* car) { return car->Model() + " " + std::to_string(car->Year()); };

    LessonCar read{Named(DesignTable<CardList>()->AllCards(), isUpgraded ? parts.str(1) : entry, modelAndYear)};
    if (isUpgraded) {
        read.engine.SetUpgradeIndices(std::stoi(parts.str(2)) - 1, std::stoi(parts.str(3)));
    }
    return read;
}

std::vector<LessonCar> ReadCars(std::string_view cell) {
    std::vector<LessonCar> cars;
    std::ranges::transform(Entries(cell), std::back_inserter(cars), &ReadCar);
    return cars;
}

}  // namespace

void LessonPack::SetCars(std::string_view cell) {
    cars = ReadCars(cell);
}

void LessonPack::SetItem(std::string_view cell) {
    if (!cell.empty()) {
        item = DesignTable<ItemList>()->Named(cell).id;
    }
}

void LessonPackList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<LessonPack>(sheet), sheet);
}

void LessonRow::SetKind(std::string_view cell) {
    // Without this check, a misspelt kind would pass for OnDemand.
    if (cell != "Campaign" && cell != "OnDemand") {
        throw DataImportException("A lesson is of the kind Campaign or OnDemand");
    }
    isInCampaign = cell == "Campaign";
}

void LessonRow::SetRaces(std::string_view cell) {
    if (!cell.empty()) {
        races = &Named(DesignTable<ChallengeSetList>()->Data(), cell, &ChallengeSetData::Name);
    }
}

void LessonRow::SetPlayerCards(std::string_view cell) {
    playerCards = ReadCars(cell);
}

void LessonRow::SetOpponentCards(std::string_view cell) {
    opponentCards = ReadCars(cell);
}

void LessonRow::SetPrizePacks(std::string_view cell) {
    for (const std::string& pack : Entries(cell)) {
        prizePacks.push_back(&Named(DesignTable<LessonPackList>()->Data(), pack, &LessonPack::name));
    }
}

void LessonRow::SetPrizeCars(std::string_view cell) {
    prizeCars = ReadCars(cell);
}

void LessonList::SetEntries(const Sheet& sheet) {
    m_lessons = ReadRows<LessonRow>(sheet);
}

const LessonRow* LessonList::Find(std::string_view flag) const {
    auto lesson = std::ranges::find(m_lessons, flag, &LessonRow::flag);
    // Points into m_lessons, so it is valid only until SetEntries replaces the rows.
    return lesson == m_lessons.end() ? nullptr : &*lesson;
}

}  // namespace gridlane
