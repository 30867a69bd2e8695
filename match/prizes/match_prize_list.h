// The prize boards as designed: the lead that each star takes, and the prizes that lie face down.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "contracts/match/prize_type.h"
#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

/// How many of the rising thresholds the score reaches.
int StarsForScore(std::span<const int> starPoints, int score);

/// A row of the sheet "MatchPrizes". The server makes each player's own board from it.
class MatchPrizeData {
public:
    static constexpr std::string_view kDefaultColumnValue = "DEFAULT";

    struct PrizeEntryData {
        PrizeType m_prizeType = PrizeType::Card;
        GUID m_prizeCardModelOrGroupGuid{};  // a car, or a group from which one is drawn
        int m_prizeAmount = 0;
        MEMBERS(PrizeEntryData, m_prizeType, m_prizeCardModelOrGroupGuid, m_prizeAmount)
    };

    GUID m_guid;
    std::string m_name;
    std::vector<int> m_starPoints;  // in rising order
    std::vector<PrizeEntryData> m_prizeEntries;

    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }

    COLUMNS(MatchPrizeData, ("GUID", m_guid), ("Name", m_name), (m_starPoints), (m_prizeEntries), (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    PrizeEntryData* EntryOfColumn(std::string_view header, std::string_view word);
};

class MatchPrizeList : public GuidTable<MatchPrizeData> {
    DESCRIBE(MatchPrizeList, Object)
public:
    void SetEntries(const Sheet& sheet) override;
    const std::vector<MatchPrizeData>& MatchPrizes() const { return Data(); }
};

}  // namespace gridlane
