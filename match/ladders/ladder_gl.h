// A ladder and the rung on which the player stands, as far as its matches need to know them.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/guid.h"

namespace gridlane {

/// What the server says of a ladder, the same for all players. Its rungs are grouped in zones.
class LadderData {
public:
    GUID m_ladderId;
    std::string m_name;
    std::string m_tag;
    GUID m_bonusPointGroup;            // whose cars win more points
    int m_bonusPointMultiplier = 100;  // percent
    std::vector<GUID> m_zoneEligibilityCardGroups;
    std::vector<std::shared_ptr<FlexibleCriteriaData>> m_flexibleCriteria;  // by zone; null for one without
    bool m_isFlexibleCriteriaFlag = false;
};

struct LadderOpponentData {
    CardRecordList m_cards{};
};

/// "Current" is the rung being played, and its zone.
class LadderGL : public Object {
public:
    /// Null beyond the last rung.
    virtual const LadderOpponentData* GetCurrentOpponent() const = 0;
    virtual int CurrentZoneIndex() const = 0;
    /// How the hand's rating must compare with the target; none without such a limit.
    virtual std::optional<std::string> GetCurrentRQComparitor() const = 0;
    virtual int GetCurrentRQTargetNumber() const = 0;
    /// Every rating does where the comparison is none of "=", "!=", "<", "<=", ">" and ">=".
    bool DoesRQSatisfyCurrentZone(int rating) const {
        std::string sign = GetCurrentRQComparitor().value_or("");
        int target = GetCurrentRQTargetNumber();
        return sign == "="    ? rating == target
               : sign == "!=" ? rating != target
               : sign == "<"  ? rating < target
               : sign == "<=" ? rating <= target
               : sign == ">"  ? rating > target
                              : sign != ">=" || rating >= target;
    }
    virtual GUID GetCurrentZoneEligibilityGroup() const = 0;
    virtual int GetCurrentZoneNumEligibilityCardsRequired() const = 0;
    /// Null for a zone without any.
    virtual std::shared_ptr<FlexibleCriteriaData> GetZoneFlexibleCriteria(int zoneIndex) const = 0;
    /// "Category - Ladder".
    virtual std::string GetCategoryAndLadderAnalyticNameString() const = 0;

    LadderData m_ladderData;
};

}  // namespace gridlane
