// Decides whether a player may race in a battle. The game and the server both use it.
#pragma once

#include "features/clubs/map/war_map_relationship_layer.h"

namespace gridlane {

/// The "result" of a registration. CONTESTED means that the battle isn't open to this player: it is between other
/// factions, out of reach, or they are fighting another one. LATE means that it would start too close to the end of the
/// season.
NAMED_ENUM(StartMatchResult, int, UNKNOWN = -1, SUCCESS, FULL, CONTESTED, ENDED, LATE)

/// One player on one map.
struct BattleAccess {
    const ClubsWarMap& map;
    const WarMapRelationshipLayerV1& relationships;
    GUID factionId{};
    GUID runningEventId{};  // the battle in which the player has a place, if any: only one at a time
    bool isMapLocked = false;

    /// The caller says whether the battle has finished, because the game and the server have different clocks.
    StartMatchResult To(const ClubEvent& clubEvent, bool hasFinished) const;
};

}  // namespace gridlane
