// What the screens get to know about one battle.
#pragma once

#include "features/clubs/map/clubs_war_map.h"
#include "features/clubs/records/club_event_player_data.h"

namespace gridlane {

class ClubEventDetail final : public Object {
public:
    GUID EventId() const { return clubEvent ? clubEvent->Id() : GUID::Invalid; }
    bool HasClubEvent(const GUID& clubEventId) const { return clubEventId.IsValid() && clubEventId == EventId(); }

    std::shared_ptr<ClubEvent> clubEvent;
    std::optional<ClubEventPlayerData> clubEventPlayerData;
    ClubEventConfig clubEventConfig;
    GUID playersFactionId;
    int sectorX = -1;
    int sectorY = -1;
    bool canBePlayedByLocalPlayer = false;
};

/// The parameter of ClubEvent_Spawned, ClubEvent_Started and ClubEvent_Ended: the sector and the event of the game's
/// map, after the change.
struct ClubEventRouterData {
    std::shared_ptr<ClubsWarMap> warMap;
    std::shared_ptr<ClubsWarMapSector> sector;
    std::shared_ptr<ClubEvent> clubEvent;
};
using ClubEventSpawnedRouterData = ClubEventRouterData;
using ClubEventStartedRouterData = ClubEventRouterData;
using ClubEventEndedRouterData = ClubEventRouterData;

}  // namespace gridlane
