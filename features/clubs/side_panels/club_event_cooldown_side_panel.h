// The panel beside the war map for a sector that rests after its battle. It shows for how long.
#pragma once

#include "features/clubs/map_screen/ui_clubs_map_tile.h"
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"

namespace gridlane {

/// Its parameter is the tile. When the rest is over, it shows the sector's next battle, or the player's own panel.
class ClubEventCooldownSidePanel : public UIClubsMapSidePanel {
    DESCRIBE(ClubEventCooldownSidePanel, UIClubsMapSidePanel, m_sectorName, m_eventNameText, m_timeRemainingText,
             m_teamColourTopGradient, m_mapTileMainImage, m_clock, m_teamSymbol, m_teamSymbolAnimator)
public:
    /// The time that is left, as "26h 3m 4s".
    static std::string TimeText(TimeSpan left);

protected:
    void OnShow(const Param& tile) override;
    void UpdateCallback() override;

private:
    Ref<Label> m_sectorName, m_eventNameText, m_timeRemainingText;
    Ref<Image> m_teamColourTopGradient, m_mapTileMainImage, m_teamSymbol;
    Ref<UIClubsMapTileCooldownTimer> m_clock;
    Ref<Animator> m_teamSymbolAnimator;
    Ref<UIClubsMapTile> m_mapTile;
};

}  // namespace gridlane
