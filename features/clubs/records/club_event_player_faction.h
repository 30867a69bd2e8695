// The factions that can be joined, and the player's standing in theirs.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

struct FactionPlayerDataDto;

/// As the server lists it. Its look is the ClubData of the same id.
struct ClubEventFaction {
    GUID m_guid{};
    std::string m_name{};
};

/// Replaced as a whole by later news.
class ClubEventPlayerFaction {
public:
    ClubEventPlayerFaction() = default;
    /// Throws when a figure is missing.
    explicit ClubEventPlayerFaction(const FactionPlayerDataDto& record);
    /// One that can't be read is logged, and isn't valid.
    static ClubEventPlayerFaction CreateFromServerData(const Json& data);

    bool HasBoughtClubRewardMultiplier() const;

    GUID m_factionGuid;
    int m_factionPoints = 0;  // of all time
    int m_dailyFactionPoints = 0;
    DateTime m_lastDailyFactionPointsReset;
    DateTime m_clubRewardMultiplierExpiryDateTime;
    float m_clubRewardMultiplierForSoftCurrency = 0;
    float m_clubRewardMultiplierForClubXP = 0;
    bool m_isValid = false;
};

}  // namespace gridlane
