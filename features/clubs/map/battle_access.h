// Whether a player may race in a battle. The game and the server both ask this.
#pragma once

#include "features/clubs/map/war_map_relationship_layer.h"

namespace gridlane {

/// The "result" of a registration. CONTESTED is a battle that isn't this player's: of other factions, out of reach, or
/// beside the one that they fight. LATE is one that would begin too close to the end of the season.
NAMED_ENUM(StartMatchResult, int, UNKNOWN = -1, SUCCESS, FULL, CONTESTED, ENDED, LATE)

/// One player before one map.
struct BattleAccess {
    const ClubsWarMap& map;
    const WarMapRelationshipLayerV1& relationships;
    GUID factionId{};
    GUID runningEventId{};  // in which they have a place, if any: one battle at a time
    bool isMapLocked = false;

    /// `hasFinished` is the asker's to say, who has a clock of their own.
    StartMatchResult To(const ClubEvent& clubEvent, bool hasFinished) const;
};

}  // namespace gridlane
