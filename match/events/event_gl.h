// A timed event or a club's event, as far as its matches need to know it.
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/date_time.h"
#include "engine/core/format.h"
#include "engine/core/guid.h"

namespace gridlane {

/// What the server says of an event, the same for all players.
struct EventData {
    GUID m_eventId{};
    std::string m_name{};
    std::string m_analyticsName{};
    std::string m_tag{};
    DateTime m_endDateTime{};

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

/// Somebody to race against.
struct EventOpponentData {
    GUID m_corvexId{};         // empty for a driver of the computer
    std::string m_socialId{};  // at Facebook; of such a driver, the name of a picture

    bool IsComputer() const { return m_corvexId == GUID(); }
    /// The server only chooses among the game's own pictures: what is no plain name gets the usual one.
    std::string PictureName() const {
        bool isName = std::ranges::all_of(m_socialId, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
        return isName && !m_socialId.empty() ? m_socialId : "Driver";
    }
};

class EventGL : public Object {
public:
    /// Null until one is selected.
    const EventOpponentData* OpponentData() const {
        auto index = static_cast<size_t>(m_selectedOpponentIndex);
        return index < m_opponents.size() ? &m_opponents[index] : nullptr;
    }

    EventData m_eventData;
    bool m_isClubEvent = false;
    std::vector<EventOpponentData> m_opponents;
    int m_selectedOpponentIndex = -1;
    GUID m_challengeSetGuid;  // of the match that is being played
};

}  // namespace gridlane
