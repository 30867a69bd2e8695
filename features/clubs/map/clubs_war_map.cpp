/*
 * Builds the grid of a war map, from a size or from JSON, and finds sectors in it by place or by
 * event. AddCell keeps two lists of the same sector objects: m_cells has an entry for each cell,
 * even an empty one, and m_sectors leaves the empty ones out. Cells must be added column by
 * column, because their number alone gives their place.
 */
#include "features/clubs/map/clubs_war_map.h"

#include <algorithm>

#include "engine/core/member_json.h"
#include "foundation/guid_json.h"
#include "platform/time/date_time_json.h"

namespace gridlane {

ClubsWarMap::ClubsWarMap(const ClubsWarMapGeneratorData& data) : m_width(data.width), m_height(data.height) {
    for (int cell = 0; cell < m_width * m_height; ++cell) {
        AddCell(std::make_shared<ClubsWarMapSector>());
    }
}

std::shared_ptr<ClubsWarMap> ClubsWarMap::FromJson(const Json& json) {
    auto map = std::make_shared<ClubsWarMap>(ClubsWarMapGeneratorData{.width = 0, .height = 0});
    const Json& columns = json.at("sectors");
    // The size has to be known before the first AddCell, which divides by the height. If the
    // columns are empty lists the height is 0, but then no cell is added either.
    map->m_width = static_cast<int>(columns.size());
    map->m_height = columns.empty() ? 0 : static_cast<int>(columns.at(0).size());
    for (const Json& column : columns) {
        if (!column.is_array() || std::ssize(column) != map->m_height) {
            throw FormatError("The columns of a war map must be lists of the same length");
        }
        for (const Json& cell : column) {
            map->AddCell(cell.is_null() ? nullptr : std::make_shared<ClubsWarMapSector>(cell.get<ClubsWarMapSector>()));
        }
    }
    if (auto region = json.find("region"); region != json.end() && region->is_string()) {
        region->get_to(map->m_region);
    }
    return map;
}

Json ClubsWarMap::ToJson() const {
    Json columns = Json::array();
    for (int x = 0; x < m_width; ++x) {
        Json& column = columns.emplace_back(Json::array());
        for (int y = 0; y < m_height; ++y) {
            // An empty cell is written as null, which keeps the later cells of its column in their
            // rows.
            column.push_back(GetSector(x, y) ? Json(*GetSector(x, y)) : Json());
        }
    }
    return {{"region", m_region}, {"width", m_width}, {"height", m_height}, {"sectors", std::move(columns)}};
}

void ClubsWarMap::AddCell(std::shared_ptr<ClubsWarMapSector> sector) {
    if (sector) {
        // The number of cells so far gives the place. With a height of 11 and 25 cells, x is 2 and
        // y is 3, and GetSector(2, 3) looks at 2 * 11 + 3 = 25 again.
        sector->m_x = static_cast<int>(m_cells.size()) / m_height;
        sector->m_y = static_cast<int>(m_cells.size()) % m_height;
        m_sectors.push_back(sector);
    }
    m_cells.push_back(std::move(sector));
}

const std::shared_ptr<ClubsWarMapSector>& ClubsWarMap::GetSector(int x, int y) const {
    // The function returns a reference, so the null pointer must live on after the call.
    static const std::shared_ptr<ClubsWarMapSector> kNone;
    return x >= 0 && x < m_width && y >= 0 && y < m_height ? m_cells[x * m_height + y] : kNone;
}

std::shared_ptr<ClubsWarMapSector> ClubsWarMap::FindSector(const GUID& eventId) const {
    auto found = std::ranges::find(m_sectors, eventId, &ClubsWarMapSector::m_eventId);
    // Sectors without an event hold an id that isn't valid, and a search for that id must not find
    // one of them.
    return eventId.IsValid() && found != m_sectors.end() ? *found : nullptr;
}

bool ClubsWarMap::IsMapForSeason(const GUID& seasonId) const {
    // Also true for a map without sectors.
    return std::ranges::all_of(m_sectors, [&](const auto& sector) { return sector->m_factionSeasonId == seasonId; });
}

void ClubsWarMap::MapClubEventsToSectors(const std::vector<std::shared_ptr<ClubEvent>>& clubEvents) {
    for (const std::shared_ptr<ClubEvent>& clubEvent : clubEvents) {
        if (std::shared_ptr<ClubsWarMapSector> sector = FindSector(clubEvent->Id())) {
            sector->TrySetClubEvent(clubEvent, false);
        }
    }
}

}  // namespace gridlane
