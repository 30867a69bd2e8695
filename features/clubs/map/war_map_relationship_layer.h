// Which sectors touch, where the fronts run, and who may fight where. The game and the server both ask this.
#pragma once

#include <map>

#include "features/clubs/map/clubs_war_map.h"

namespace gridlane {

NAMED_ENUM(HexSides, int, INVALID = -1, W, NW, NE, E, SE, SW)

using WarMapSectorList = std::vector<const ClubsWarMapSector*>;

struct WarMapSectorRelationshipDetails {
    std::vector<HexSides> m_activeSides{};  // on which it borders another faction
    WarMapSectorList m_neighbouringSectors{};
    bool m_isPlayable = false;
};

/// A faction fights from the land that is linked to its headquarters. A sector under attack links nothing, so an attack
/// can cut off all that lies behind it.
class WarMapRelationshipLayerV1 {
public:
    /// After every change of the map. Of two headquarters of one faction the last counts.
    void Refresh(const ClubsWarMap& map);

    /// Those that have an owner: from west to east, and there from north to south.
    static WarMapSectorList GetWarMapSectorNeighbours(const ClubsWarMapSector& sector, const ClubsWarMap& map);
    /// The side of the first that faces the second.
    static HexSides GetConnectionSideBetweenWarMapSectors(const ClubsWarMapSector& sector,
                                                          const ClubsWarMapSector& other);

    /// Whether the faction may attack it, join its own attack on it, or defend it.
    bool IsWarMapSectorPlayable(const ClubsWarMapSector& sector, const ClubsWarMap& map, const GUID& factionId) const;
    WarMapSectorRelationshipDetails GetWarMapSectorRelationshipDetails(const ClubsWarMapSector& sector,
                                                                       const ClubsWarMap& map,
                                                                       const GUID& factionId) const;

private:
    std::map<GUID, std::vector<bool>> connectedToHQSectors;  // by faction: for each cell whether it is linked
};

}  // namespace gridlane
