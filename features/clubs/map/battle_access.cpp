/*
 * Checks the reasons against entering a battle in a fixed order, and the first that applies is the
 * answer.
 */
#include "features/clubs/map/battle_access.h"

namespace gridlane {

StartMatchResult BattleAccess::To(const ClubEvent& clubEvent, bool hasFinished) const {
    using enum StartMatchResult;
    std::shared_ptr<ClubsWarMapSector> sector = map.FindSector(clubEvent.Id());
    if (hasFinished || !sector) {
        return ENDED;
    }
    // The lock only stops battles that aren't under attack yet.
    if (isMapLocked && !clubEvent.IsUnderAttack()) {
        return LATE;
    }
    // Comes before the FULL test, so a player can return to a full battle in which they already
    // have a place.
    if (runningEventId.IsValid()) {
        return runningEventId == clubEvent.Id() ? SUCCESS : CONTESTED;
    }
    if ((clubEvent.m_defenderId == factionId && clubEvent.GetDefenderPlayerCount() >= clubEvent.BucketSize()) ||
        (clubEvent.m_attackerId == factionId && clubEvent.GetAttackerPlayerCount() >= clubEvent.BucketSize())) {
        return FULL;
    }
    return relationships.IsWarMapSectorPlayable(*sector, map, factionId) ? SUCCESS : CONTESTED;
}

}  // namespace gridlane
