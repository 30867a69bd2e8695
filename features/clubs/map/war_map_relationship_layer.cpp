/*
 * Works out which sectors touch and which ones a faction may fight for. Refresh stores, for each
 * faction with a headquarters, one flag per cell that tells whether the sector is linked to it
 * through the faction's own land. IsWarMapSectorPlayable reads these flags, so Refresh must run
 * again after owners, attacks or the map change.
 */
#include "features/clubs/map/war_map_relationship_layer.h"

#include <algorithm>

namespace gridlane {

namespace {

struct Step {
    int dx;
    int dy;
    HexSides side;
};

using enum HexSides;
// Odd rows lie half a hexagon further east, so the same side needs another step. North-east of (4,
// 2) is (4, 1), but north-east of (4, 3) is (5, 2).
constexpr Step kStepsFromEvenRow[] = {{-1, -1, NW}, {-1, 0, W}, {-1, 1, SW}, {0, -1, NE}, {0, 1, SE}, {1, 0, E}};
constexpr Step kStepsFromOddRow[] = {{-1, 0, W}, {0, -1, NW}, {0, 1, SW}, {1, -1, NE}, {1, 0, E}, {1, 1, SE}};

std::span<const Step> StepsFrom(const ClubsWarMapSector& sector) {
    return sector.m_y % 2 == 0 ? kStepsFromEvenRow : kStepsFromOddRow;
}

void ForEachNeighbour(const ClubsWarMapSector& sector, const ClubsWarMap& map, auto visit) {
    for (const Step& step : StepsFrom(sector)) {
        const auto& neighbour = map.GetSector(sector.m_x + step.dx, sector.m_y + step.dy);
        // Leaves out places beyond the grid, empty cells and sectors outside the playing field.
        if (neighbour && neighbour->m_ownerId.IsValid()) {
            visit(*neighbour);
        }
    }
}

size_t CellOf(const ClubsWarMapSector& sector, const ClubsWarMap& map) {
    // The same column-by-column order as in the map's own grid, so the flags need room for empty
    // cells too.
    return sector.m_x * map.Height() + sector.m_y;
}

// Spreads from the headquarters over neighbours of the same owner. The start is marked without a
// test, so it counts even while it is under attack.
void Link(const ClubsWarMapSector& sector, const ClubsWarMap& map, std::vector<bool>& linked) {
    linked[CellOf(sector, map)] = true;
    for (WarMapSectorList open{&sector}; !open.empty();) {
        // Refers to the sector and not to the list's entry, so it stays valid after the pop.
        const ClubsWarMapSector& from = *open.back();
        open.pop_back();
        ForEachNeighbour(from, map, [&](const ClubsWarMapSector& next) {
            // A sector under attack is neither linked nor passed through, so an attack can cut off
            // the land behind it. Marking before the push lets each sector enter the list once,
            // which ends the loop.
            if (!linked[CellOf(next, map)] && next.m_ownerId == sector.m_ownerId && !next.IsUnderAttack()) {
                linked[CellOf(next, map)] = true;
                open.push_back(&next);
            }
        });
    }
}

}  // namespace

void WarMapRelationshipLayerV1::Refresh(const ClubsWarMap& map) {
    connectedToHQSectors.clear();
    for (const std::shared_ptr<ClubsWarMapSector>& sector : map.Sectors()) {
        if (sector->m_isHQ) {
            Link(*sector, map, connectedToHQSectors[sector->m_ownerId] = std::vector<bool>(map.Width() * map.Height()));
        }
    }
}

WarMapSectorList WarMapRelationshipLayerV1::GetWarMapSectorNeighbours(const ClubsWarMapSector& sector,
                                                                      const ClubsWarMap& map) {
    WarMapSectorList neighbours;
    ForEachNeighbour(sector, map, [&](const ClubsWarMapSector& neighbour) { neighbours.push_back(&neighbour); });
    return neighbours;
}

HexSides WarMapRelationshipLayerV1::GetConnectionSideBetweenWarMapSectors(const ClubsWarMapSector& sector,
                                                                          const ClubsWarMapSector& other) {
    for (const Step& step : StepsFrom(sector)) {
        // The side is seen from the first sector. Sectors that don't touch, or an other without an
        // owner, give INVALID.
        if (sector.m_x + step.dx == other.m_x && sector.m_y + step.dy == other.m_y && other.m_ownerId.IsValid()) {
            return step.side;
        }
    }
    return INVALID;
}

bool WarMapRelationshipLayerV1::IsWarMapSectorPlayable(const ClubsWarMapSector& sector, const ClubsWarMap& map,
                                                       const GUID& factionId) const {
    bool isOwn = sector.m_ownerId == factionId;
    // If A owns the sector and B attacks it, A and B may fight but C may not. Without an attack,
    // everyone but A may.
    bool isItsFight = sector.IsUnderAttack() ? isOwn || sector.AttackerId() == factionId : !isOwn;
    auto linked = connectedToHQSectors.find(factionId);
    // A faction without a headquarters on the map has no flags and can't play anywhere.
    if (!isItsFight || linked == connectedToHQSectors.end()) {
        return false;
    }
    bool isInReach = false;
    // One linked neighbour is enough. The sector's own flag isn't asked, since a sector under
    // attack loses its link.
    ForEachNeighbour(sector, map,
                     [&](const ClubsWarMapSector& from) { isInReach |= linked->second.at(CellOf(from, map)); });
    return isInReach;
}

WarMapSectorRelationshipDetails WarMapRelationshipLayerV1::GetWarMapSectorRelationshipDetails(
    const ClubsWarMapSector& sector, const ClubsWarMap& map, const GUID& factionId) const {
    WarMapSectorRelationshipDetails details{.m_neighbouringSectors = GetWarMapSectorNeighbours(sector, map),
                                            .m_isPlayable = IsWarMapSectorPlayable(sector, map, factionId)};
    for (const ClubsWarMapSector* neighbour : details.m_neighbouringSectors) {
        // Only borders with another owner are active. The neighbours come from the same step
        // tables, so a side is always found.
        if (neighbour->m_ownerId != sector.m_ownerId) {
            details.m_activeSides.push_back(GetConnectionSideBetweenWarMapSectors(sector, *neighbour));
        }
    }
    return details;
}

}  // namespace gridlane
