// The screen with all that can be played alone, side by side. SinglePlayerModeManager fills and shows it.
#pragma once

#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"
#include "ui/framework/screen_base.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

/// The screen's parameter.
class SinglePlayerModeSelectGridController : public Object,
                                             public IUIGenericGridController<UISinglePlayerModeSelectTile> {
public:
    /// Ignores null.
    void AddModeSelectTileController(TileController<UISinglePlayerModeSelectTile> tile);
    const TileControllers<UISinglePlayerModeSelectTile>& ElementControllers(
        TilesOf<UISinglePlayerModeSelectTile>) const override {
        return m_tileControllers;
    }

private:
    TileControllers<UISinglePlayerModeSelectTile> m_tileControllers;
};

class UISinglePlayerModeSelectGrid : public UIGenericGrid<UISinglePlayerModeSelectTile> {
    DESCRIBE(UISinglePlayerModeSelectGrid, UIPooledScroller)
};

class UISinglePlayerModeSelectGridEntry : public UIGenericGridEntry<UISinglePlayerModeSelectTile> {
    DESCRIBE(UISinglePlayerModeSelectGridEntry, UIGridEntry, m_tile)
};

/// If it is shown without its tiles, it asks for them.
class UISinglePlayerModeSelectScreen : public ScreenBase {
    DESCRIBE(UISinglePlayerModeSelectScreen, ScreenBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
