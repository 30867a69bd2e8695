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
    /// Raises DataImportException when two races have one GUID.
    void SetEntries(const Sheet& sheet) override;

    /// Copies, for change reports.
    std::vector<ChallengeData> Rows() const;
    /// In the order of the sheet.
    const std::vector<std::shared_ptr<ChallengeData>>& Challenges() const { return m_challenges; }
    /// Null when there is none.
    std::shared_ptr<ChallengeData> GetEntryByGuid(const GUID& guid) const;

private:
    std::vector<std::shared_ptr<ChallengeData>> m_challenges;
    std::unordered_map<GUID, std::shared_ptr<ChallengeData>> m_challengeDict;
};

}  // namespace gridlane
