/*
 * Keeps the ranking rows with an index by car, and computes a score from a car's row on request.
 */
#include "cards/tables/card_ranking_list.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {

DESCRIBED(CardRankingList)
static const bool s_sheet = RegisterSheet<CardRankingList>("CarRanking");

void CardRankingList::SetEntries(const Sheet& sheet) {
    m_carRankings = ReadRows<CardRankingData>(sheet);
    // The index points into m_carRankings. Assigning new rows leaves the old pointers dangling, so
    // it is rebuilt with each load.
    m_dictionary.clear();
    for (const CardRankingData& row : m_carRankings) {
        m_dictionary.emplace(row.GetGuid(), &row);
    }
}

float CardRankingList::GetScoreForCard(const GUID& car, int engineStage, int weightStage, int chassisStage) const {
    auto at = m_dictionary.find(car);
    return at == m_dictionary.end() ? -1 : at->second->CalculateScore(engineStage, weightStage, chassisStage);
}

}  // namespace gridlane
