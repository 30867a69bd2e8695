/*
 * Builds the table of races from its sheet and finds them by GUID; the list and the dictionary
 * share the same objects.
 */
#include "match/races/challenge_list.h"

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/sheets/refusals.h"

namespace gridlane {

DESCRIBED(ChallengeList)
static const bool s_sheet = RegisterSheet<ChallengeList>("Challenges", {"Tyres"});

// Fills a separate table first, so an exception leaves the present races untouched.
void ChallengeList::SetEntries(const Sheet& sheet) {
    ChallengeList table;
    for (ChallengeData& row : ReadRows<ChallengeData>(sheet)) {
        auto challenge = std::make_shared<ChallengeData>(std::move(row));
        // The number of races stored so far is also the index of the refused row.
        if (!table.m_challengeDict.emplace(challenge->Guid(), challenge).second) {
            RefuseSecondRowOf(challenge->Guid(), sheet, table.m_challenges.size());
        }
        table.m_challenges.push_back(std::move(challenge));
    }
    *this = std::move(table);
}

std::vector<ChallengeData> ChallengeList::Rows() const {
    std::vector<ChallengeData> rows;
    for (const auto& challenge : m_challenges) {
        // Copies the race itself, so changes to the result don't reach the table.
        rows.push_back(*challenge);
    }
    return rows;
}

std::shared_ptr<ChallengeData> ChallengeList::GetEntryByGuid(const GUID& guid) const {
    auto at = m_challengeDict.find(guid);
    return at == m_challengeDict.end() ? nullptr : at->second;
}

}  // namespace gridlane
