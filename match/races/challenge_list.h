// All races of the game.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "foundation/sheets/google_worksheet.h"
#include "match/races/challenge_data.h"

namespace gridlane {

class ChallengeList : public Object, public IGoogleWorksheet {
    DESCRIBE(ChallengeList, Object)
public:
    /// Raises DataImportException when two races have the same GUID.
    void SetEntries(const Sheet& sheet) override;

    /// Copies of all races, for reports of what has changed in the sheets.
    std::vector<ChallengeData> Rows() const;
    /// All races in the order of the sheet.
    const std::vector<std::shared_ptr<ChallengeData>>& Challenges() const { return m_challenges; }
    /// Null when there is no such race.
    std::shared_ptr<ChallengeData> GetEntryByGuid(const GUID& guid) const;

private:
    std::vector<std::shared_ptr<ChallengeData>> m_challenges;
    std::unordered_map<GUID, std::shared_ptr<ChallengeData>> m_challengeDict;
};

}  // namespace gridlane
