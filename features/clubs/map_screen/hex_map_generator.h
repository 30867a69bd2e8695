// Creates the tiles of the war map and arranges them.
#pragma once

#include "engine/assets/object_template.h"
#include "features/clubs/map_screen/ui_clubs_map_tile.h"

namespace gridlane {

class HexMapGenerator : public Component {
    DESCRIBE(HexMapGenerator, Component, m_tileTemplate)
public:
    /// Makes a tile for each sector that has a name, called "TileX3Y0". They lie side by side around the middle of this
    /// object.
    std::vector<Ref<UIClubsMapTile>> MakeTiles();

private:
    std::shared_ptr<ObjectTemplate> m_tileTemplate;  // a hexagon that stands on a corner and fills its rectangle
};

}  // namespace gridlane
