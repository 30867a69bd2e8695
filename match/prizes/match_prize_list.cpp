/*
 * Turns the rows of the sheet "MatchPrizes" into MatchPrizeData and counts the stars a score
 * earns. Columns without a fixed name go to DefaultColumnMethod, which depends on their order: a
 * prize's type creates the entry that its amount or GUID then fills.
 */
#include "match/prizes/match_prize_list.h"

#include <algorithm>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/parse.h"

namespace gridlane {

DESCRIBED(MatchPrizeList)

namespace {

// The initialiser matters for its side effect, which ties the sheet's name to MatchPrizeList.
const bool s_sheet = RegisterSheet<MatchPrizeList>("MatchPrizes");

PrizeType ReadPrizeType(std::string_view cell) {
    if (cell.empty() || cell == MatchPrizeData::kDefaultColumnValue) {
        return PrizeType::Card;
    }
    std::optional type = EnumFromText<PrizeType>(cell);
    if (!type) {
        throw DataImportException(fmt::format("'{}' is no kind of prize", cell));
    }
    return *type;
}

}  // namespace

// The index of the first threshold above the score is the number of stars: with 10, 30, 60 and a
// score of 30 that is 2. If none is higher, all count.
int StarsForScore(std::span<const int> starPoints, int score) {
    auto missed = std::ranges::find_if(starPoints, [score](int threshold) { return threshold > score; });
    return static_cast<int>(missed - starPoints.begin());
}

/// Reads columns such as "Star Points 1", and "Prize Type 0" followed by its "Prize Data 0" or "Prize GUID 0".
void MatchPrizeData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    using enum PrizeType;
    // This comes before the test for empty cells, because an empty type still adds a card entry
    // and so keeps later entries at their column's index.
    if (header.starts_with("Prize Type ")) {
        m_prizeEntries.push_back({ReadPrizeType(cell)});
    } else if (cell.empty()) {
        // A prize uses either its data column or its GUID column, and the other one is empty.
    } else if (header.find("Star Points ") != header.npos) {
        // Text that isn't a number becomes a threshold of 0.
        m_starPoints.push_back(Parse<int32_t>(cell).value_or(0));
    } else if (PrizeEntryData* amount = EntryOfColumn(header, "Prize Data ")) {
        if (PrizeType type = amount->m_prizeType;
            type == XP || type == Cash || type == Gold || type == FestivalPasses) {
            detail::ReadCell(cell, amount->m_prizeAmount);
        }
    } else if (PrizeEntryData* car = EntryOfColumn(header, "Prize GUID "); car && car->m_prizeType == Card) {
        car->m_prizeCardModelOrGroupGuid.Set(cell);
    }
}

MatchPrizeData::PrizeEntryData* MatchPrizeData::EntryOfColumn(std::string_view header, std::string_view word) {
    std::optional<size_t> index = ColumnNumber(header, word);
    // Null if the entry's type column hasn't been read yet, so the caller ignores the cell.
    return index && *index < m_prizeEntries.size() ? &m_prizeEntries[*index] : nullptr;
}

void MatchPrizeList::SetEntries(const Sheet& sheet) {
    Take(ReadRows<MatchPrizeData>(sheet), sheet);
}

}  // namespace gridlane
