// A timed event or a club's event, as far as its matches need to know it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/format.h"
#include "engine/core/guid.h"

namespace gridlane {

/// What the server says of an event, the same for all players.
struct EventData {
    GUID m_eventId{};
    std::string m_name{};
    std::string m_analyticsName{};
    std::string m_tag{};

    // What a hand must hold: so many cards of each group, or what the criteria say.
    std::vector<GUID> m_eligibilityCardGroupIds{};
    std::vector<int> m_eligibilityCardsRequired{};
    std::shared_ptr<FlexibleCriteriaData> m_flexibleCriteria{};
    int m_maxHandRQ = 0;
    bool m_noDuplicates = false;

    // Which cards win more points.
    GUID m_bonusPointRequirement{};  // a group
    std::shared_ptr<FlexibleCriteriaData> m_bonusFlexibleCriteria{};
    int m_bonusPointMultiplier = 100;  // percent

    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }
    /// To one decimal: "1.5", "2".
    std::string GetEventBonusMultiplierAsString() const {
        return ToText(RoundToInt(m_bonusPointMultiplier / 10.0) / 10.0);
    }
};

class EventGL : public Object {
public:
    EventData m_eventData;
    bool m_isClubEvent = false;
};

}  // namespace gridlane
