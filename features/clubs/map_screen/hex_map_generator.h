// Lays out the tiles of the war map.
#pragma once

#include "engine/assets/object_template.h"
#include "features/clubs/map_screen/ui_clubs_map_tile.h"

namespace gridlane {

class HexMapGenerator : public Component {
    DESCRIBE(HexMapGenerator, Component, m_tileTemplate)
public:
    /// One for each sector that has a name, called "TileX3Y0", side by side around the middle of its own object.
    std::vector<Ref<UIClubsMapTile>> MakeTiles();

private:
    std::shared_ptr<ObjectTemplate> m_tileTemplate;  // a hexagon that stands on a corner and touches all four sides
};

}  // namespace gridlane
