// The board of a season: a grid of hexagons that the factions fight over.
#pragma once

#include "features/clubs/map/clubs_war_map_sector.h"

namespace gridlane {

struct ClubsWarMapGeneratorData {
    int width = 11;
    int height = 11;
    int mapSize = 6;  // the sectors along one edge of the playing field
};

/// A full sync replaces it; between two of them its sectors change in place.
class ClubsWarMap : public Object {
public:
    /// Of sectors that nobody owns.
    explicit ClubsWarMap(const ClubsWarMapGeneratorData& data = {});
    /// Its size is that of its grid, and a sector's place is its cell, whatever else is said. On any thread; throws
    /// when it can't be read.
    static std::shared_ptr<ClubsWarMap> FromJson(const Json& map);
    Json ToJson() const;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    /// Null outside the grid, and for an empty cell.
    const std::shared_ptr<ClubsWarMapSector>& GetSector(int x, int y) const;
    /// All but the empty cells, column by column.
    const std::vector<std::shared_ptr<ClubsWarMapSector>>& Sectors() const { return m_sectors; }
    /// Null when no sector has that event.
    std::shared_ptr<ClubsWarMapSector> FindSector(const GUID& eventId) const;

    bool IsMapForSeason(const GUID& seasonId) const;
    /// Each event goes to the first sector that names it.
    void MapClubEventsToSectors(const std::vector<std::shared_ptr<ClubEvent>>& clubEvents);

    std::string m_region;

private:
    void AddCell(std::shared_ptr<ClubsWarMapSector> sector);

    int m_width;
    int m_height;
    std::vector<std::shared_ptr<ClubsWarMapSector>> m_cells;  // column by column
    std::vector<std::shared_ptr<ClubsWarMapSector>> m_sectors;
};

}  // namespace gridlane
