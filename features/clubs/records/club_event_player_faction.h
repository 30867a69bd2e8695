// The factions that a player can join, and the player's standing in their own.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

struct FactionPlayerDataDto;

/// A faction in the server's list. How it looks is in the ClubData of the same id.
struct ClubEventFaction {
    GUID m_guid{};
    std::string m_name{};
};

/// Later news replaces the whole object.
class ClubEventPlayerFaction {
public:
    ClubEventPlayerFaction() = default;
    /// Throws if a figure is missing.
    explicit ClubEventPlayerFaction(const FactionPlayerDataDto& record);

    bool HasBoughtClubRewardMultiplier() const;
    int PointsOfToday() const;

    GUID m_factionGuid;
    int m_factionPoints = 0;       // all points so far
    int m_dailyFactionPoints = 0;  // of the day that began with the last reset
    DateTime m_lastDailyFactionPointsReset;
    DateTime m_clubRewardMultiplierExpiryDateTime;
    float m_clubRewardMultiplierForSoftCurrency = 0;
    float m_clubRewardMultiplierForClubXP = 0;
    bool m_isValid = false;
};

}  // namespace gridlane
