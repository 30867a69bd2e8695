/*
 * Instantiates the tile template for each entry of the sector reference table and arranges the
 * copies in staggered rows around the owner's origin.
 */
#include "features/clubs/map_screen/hex_map_generator.h"

#include "engine/core/format.h"
#include "features/clubs/tables/clubs_sector_reference_list.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

DESCRIBED(HexMapGenerator)

std::vector<Ref<UIClubsMapTile>> HexMapGenerator::MakeTiles() {
    constexpr ClubsWarMapGeneratorData kGrid;
    const glm::vec2 middle(kGrid.width / 2.f, (kGrid.height - 1) / 2.f);
    std::vector<Ref<UIClubsMapTile>> tiles;
    for (const ClubsSectorReferenceData& sector : DesignTable<ClubsSectorReferenceList>()->SectorReferenceDataList()) {
        SceneObject& tile = m_tileTemplate->Instantiate(&Owner());
        tile.SetName(Format("TileX{0}Y{1}", sector.m_sectorX, sector.m_sectorY));
        // Odd rows are pushed right by half a tile, so sector (3, 1) sits at x 3.5 while (3, 2)
        // stays at 3.
        glm::vec2 cell(sector.m_sectorX + sector.m_sectorY % 2 * 0.5f, sector.m_sectorY);
        // Rows are only three quarters of a tile's height apart, because the pointed corners
        // interlock.
        tile.GetRect()->SetAnchoredPosition((cell - middle) * tile.GetRect()->Size() * glm::vec2(1, -0.75f));
        tiles.push_back(tile.Find<UIClubsMapTile>());
        tiles.back()->BroadcastOnEnable();
        tiles.back()->Place(sector.m_sectorX, sector.m_sectorY, sector.m_displayText);
    }
    return tiles;
}

}  // namespace gridlane
