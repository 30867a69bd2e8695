// Works out which sectors touch, where the fronts run, and who may fight where. The game and the server both use it.
#pragma once

#include <map>

#include "features/clubs/map/clubs_war_map.h"

namespace gridlane {

NAMED_ENUM(HexSides, int, INVALID = -1, W, NW, NE, E, SE, SW)

using WarMapSectorList = std::vector<const ClubsWarMapSector*>;

struct WarMapSectorRelationshipDetails {
    std::vector<HexSides> m_activeSides{};  // the sides on which the sector borders another faction
    WarMapSectorList m_neighbouringSectors{};
    bool m_isPlayable = false;
};

/// A faction can only fight from sectors that are connected to its headquarters. A sector under attack connects
/// nothing, so an attack can cut off everything behind it.
class WarMapRelationshipLayerV1 {
public:
    /// Call it after every change of the map. If a faction has two headquarters, the last one counts.
    void Refresh(const ClubsWarMap& map);

    /// Only the neighbours with an owner, from west to east, and in each column from north to south.
    static WarMapSectorList GetWarMapSectorNeighbours(const ClubsWarMapSector& sector, const ClubsWarMap& map);
    /// The side of the first sector that touches the second.
    static HexSides GetConnectionSideBetweenWarMapSectors(const ClubsWarMapSector& sector,
                                                          const ClubsWarMapSector& other);

    /// Whether the faction may attack the sector, join its own attack on it, or defend it.
    bool IsWarMapSectorPlayable(const ClubsWarMapSector& sector, const ClubsWarMap& map, const GUID& factionId) const;
    WarMapSectorRelationshipDetails GetWarMapSectorRelationshipDetails(const ClubsWarMapSector& sector,
                                                                       const ClubsWarMap& map,
                                                                       const GUID& factionId) const;

private:
    std::map<GUID, std::vector<bool>> connectedToHQSectors;  // for each faction: whether each cell is connected
};

}  // namespace gridlane
