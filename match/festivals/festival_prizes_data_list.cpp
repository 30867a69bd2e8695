/*
 * Imports the prizes of festival matches and works out what a result wins. DefaultColumnMethod
 * builds each row's prizes piece by piece, so the order of the columns matters: a type column
 * creates the prize that later columns give an id or a chance. A cell that breaks a rule throws,
 * which ends the import before the table takes any row.
 */
#include "match/festivals/festival_prizes_data_list.h"

#include "cards/card_list.h"
#include "cards/packs/card_pack_list.h"
#include "engine/core/format.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/parse.h"
#include "match/prizes/match_prize_list.h"

namespace gridlane {

DESCRIBED(FestivalPrizesDataList)

namespace {

const bool s_sheet = RegisterSheet<FestivalPrizesDataList>("FestivalPrizes");

void Require(bool holds, const std::string& complaint) {
    if (!holds) {
        throw FestivalPrizeImportDataException(complaint);
    }
}

void RequireFilled(std::string_view cell) {
    Require(!cell.empty(), "The column value is empty. Check that the cell on the sheet has data in it.");
}

GUID ReadValidGuid(std::string_view cell, const std::string& complaint) {
    GUID guid;
    detail::ReadCell(cell, guid);
    Require(guid.IsValid(), complaint);
    return guid;
}

// Unknown text throws here, but a NULL type would be passed on: both callers check for themselves
// which kinds they accept.
PrizeType ReadPrizeType(std::string_view cell) {
    std::optional type = EnumFromText<PrizeType>(cell);
    if (!type) {
        throw FestivalPrizeTypeNotRecognisedException(
            "Couldn't parse import data as it's not part of PrizeType. Check that the sheet has the correct data "
            "validation.");
    }
    return *type;
}

}  // namespace

// The kind is tested before the lookup, so the id of a pack is never searched for among the cars.
// CardPack does the same the other way round.
const CardData* FestivalPrizeData::PrizeEntryData::Card() const {
    return m_prizeType == PrizeType::Card ? DesignTable<CardList>()->GetEntryByGuid(m_guid) : nullptr;
}

std::shared_ptr<CardPackData> FestivalPrizeData::PrizeEntryData::CardPack() const {
    return IsCardPackType() ? DesignTable<CardPackList>()->GetCardPackByGuid(m_guid) : nullptr;
}

int FestivalPrizeData::GetStarAwardForScore(int scoreDifference) const {
    return StarsForScore(m_starPoints, scoreDifference);
}

const FestivalPrizeData::CardPrizeEntryData* FestivalPrizeData::ChancePrizeAt(int thrown) const {
    for (const CardPrizeEntryData& entry : m_prizeEntries) {
        // Each car takes the next m_chance numbers. With chances of 10 and 25, 0 to 9 win the
        // first car, 10 to 34 the second, and 35 to 99 nothing: 34 becomes 24, then -1, which is
        // below 0. A chance of 0 takes no number, so that car can't be won.
        thrown -= entry.m_chance;
        if (thrown < 0) {
            return &entry;
        }
    }
    return nullptr;
}

/// Each "Prize Type" column adds a car. "Prize Chance 0" and "Prize GUID 0" belong to the first car.
void FestivalPrizeData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    if (header == "GUID") {
        m_guid = ReadValidGuid(
            cell, fmt::format("[PrizeEntryData]::DefaultColumnMethod - GUID COLUMN VALUE: Guid is invalid {}", cell));
    } else if (header.find("Star Points ") != header.npos) {
        RequireFilled(cell);
        // Each column appends one threshold, so the order of the columns is the order of the
        // stars.
        m_starPoints.push_back(Parse<int32_t>(cell).value_or(0));
    } else if (header.starts_with("Initial Prize Type")) {
        ImportInitialPrizeType(cell);
    } else if (header.starts_with("Initial Prize GUID")) {
        ImportInitialPrizeEntryDataGuid(cell);
    } else if (header.starts_with("Prize Type ")) {
        // Null also means a number beyond the last car. Such a column then fails the next test as
        // well and is ignored without its cell being read, so a sheet may have more chance and
        // GUID columns than cars.
        AddChancePrize(cell);
    } else if (CardPrizeEntryData* odds = EntryOfColumn(header, "Prize Chance ")) {
        std::optional<int32_t> chance = Parse<int32_t>(cell);
        Require(chance.has_value(), "Expected data to be of type int");
        odds->m_chance = *chance;
    } else if (CardPrizeEntryData* car = EntryOfColumn(header, "Prize GUID ")) {
        car->m_guid = ReadValidGuid(
            cell, fmt::format("[FestivalPrizeData]::ImportPrizeEntryDataGuid - Guid is invalid {}, header: {}", cell,
                              header));
    }
}

void FestivalPrizeData::ImportInitialPrizeType(std::string_view cell) {
    // Replaces the whole prize, so its id is empty until the "Initial Prize GUID" column fills it.
    m_initialPrizeData = {ReadPrizeType(cell)};
    Require(m_initialPrizeData.m_prizeType != PrizeType::NULL_, "Unrecognised prize type. Found: NULL");
}

void FestivalPrizeData::ImportInitialPrizeEntryDataGuid(std::string_view cell) {
    // NULL_ is the value a new row starts with, so here it means that no type column has been read
    // yet.
    Require(
        m_initialPrizeData.m_prizeType != PrizeType::NULL_,
        R"(Expected m_initialPrizeData to not be null. Is "Initial Prize Type" before "Initial Prize GUID" in the sheet?)");
    m_initialPrizeData.m_guid = ReadValidGuid(
        cell, fmt::format("[FestivalPrizeData]::ImportInitialPrizeEntryDataGuid - Guid is invalid {}", cell));
}

void FestivalPrizeData::AddChancePrize(std::string_view type) {
    RequireFilled(type);
    // Tested before the text is parsed, so that the complaint names this very value.
    Require(type != "DEFAULT", "The column value is DEFAULT. This is not what we expected.");
    PrizeType kind = ReadPrizeType(type);
    Require(kind == PrizeType::Card, "Expected Prize Type to be of type CARD. Found: " + ToText(kind));
    // The car's place in this list is the number by which the other columns find it; the number in
    // the "Prize Type" header itself isn't read. Its id stays empty and its chance 0 until those
    // columns come.
    m_prizeEntries.push_back({{kind}});
}

/// Null if the header is that of another column, or its number is beyond the last car.
FestivalPrizeData::CardPrizeEntryData* FestivalPrizeData::EntryOfColumn(std::string_view header,
                                                                        std::string_view word) {
    if (!header.starts_with(word)) {
        return nullptr;
    }
    // Only a chance or GUID header gets this far, so an empty list means that no type column came
    // before it. That is an error, while a number that is too high is not.
    Require(!m_prizeEntries.empty(),
            "prizeEntriesData array is null or empty. Are there any Prize Type columns in the sheet?");
    std::optional<size_t> index = ColumnNumber(header, word);
    Require(index.has_value(), fmt::format("'{}' doesn't end in a number", header));
    // With two cars, "Prize GUID 1" gives the second car and "Prize GUID 2" gives null.
    return *index < m_prizeEntries.size() ? &m_prizeEntries[*index] : nullptr;
}

void FestivalPrizesDataList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<FestivalPrizeData>(sheet), sheet);
}

}  // namespace gridlane
