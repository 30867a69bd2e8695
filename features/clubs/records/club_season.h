// A season of the club war, and the player's part in it.
#pragma once

#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"

namespace gridlane {

// The dates and state of a season. Its id is also in ClubFactionPlayerSeason, which ties the
// player's part to it.
struct ClubSeason {
    NAMED_ENUM_IN_CLASS(FactionSeasonState, int, Running, Awarding, Finished)

    GUID m_factionSeasonId{};
    DateTime m_startDateTime{};
    DateTime m_registrationEndDateTime{};
    DateTime m_endDateTime{};
    // A season that has not been filled in reads as Running, so the state alone doesn't show that
    // data has arrived.
    FactionSeasonState m_state = FactionSeasonState::Running;
    bool m_isRegionedFactionSeason = false;

    // The visitor gets each key with a pointer to its field, so one list can serve any code that
    // walks the fields.
    static void Members(auto&& member) {
        using Self = ClubSeason;
        member("factionSeasonId", &Self::m_factionSeasonId);
        member("startDateTime", &Self::m_startDateTime);
        member("registrationEndDateTime", &Self::m_registrationEndDateTime);
        member("endDateTime", &Self::m_endDateTime);
        member("state", &Self::m_state);
        member("isRegionedFactionSeason", &Self::m_isRegionedFactionSeason);
    }
};

// One player's faction, region and rewards for the season named by m_factionSeasonId.
struct ClubFactionPlayerSeason {
    GUID m_corvexId{};
    GUID m_factionSeasonId{};
    GUID m_factionId{};
    std::string m_region{};
    bool m_rewardsReady = false;  // the rewards wait to be claimed

    // The keys belong to the data format: a field can be renamed freely, but its key can't.
    static void Members(auto&& member) {
        using Self = ClubFactionPlayerSeason;
        member("corvexId", &Self::m_corvexId);
        member("factionSeasonId", &Self::m_factionSeasonId);
        member("factionId", &Self::m_factionId);
        member("region", &Self::m_region);
        member("rewardsReady", &Self::m_rewardsReady);
    }
};

}  // namespace gridlane
