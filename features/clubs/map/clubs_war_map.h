// The map of a season: a grid of hexagons for which the factions fight.
#pragma once

#include "features/clubs/map/clubs_war_map_sector.h"

namespace gridlane {

struct ClubsWarMapGeneratorData {
    int width = 11;
    int height = 11;
    int mapSize = 6;  // the number of sectors along one edge of the playing field
};

/// A full sync replaces the map. Between two of them, its sectors are changed in place.
class ClubsWarMap : public Object {
public:
    /// Creates a map of sectors without owners.
    explicit ClubsWarMap(const ClubsWarMapGeneratorData& data = {});
    /// The map is as large as its grid, and each sector's place is its cell, even if the data says otherwise. Can be
    /// called on any thread. Throws if the data can't be read.
    static std::shared_ptr<ClubsWarMap> FromJson(const Json& map);
    Json ToJson() const;

    int Width() const { return m_width; }
    int Height() const { return m_height; }
    /// Null outside the grid, and for an empty cell.
    const std::shared_ptr<ClubsWarMapSector>& GetSector(int x, int y) const;
    /// All sectors without the empty cells, column by column.
    const std::vector<std::shared_ptr<ClubsWarMapSector>>& Sectors() const { return m_sectors; }
    /// Null when no sector has that event.
    std::shared_ptr<ClubsWarMapSector> FindSector(const GUID& eventId) const;

    bool IsMapForSeason(const GUID& seasonId) const;
    /// Gives each event to the first sector that names it.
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
