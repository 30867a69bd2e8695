// The matches of an area, and all festivals, as rows of tiles.
#pragma once

#include "features/festivals/screens/ui_festival_screens.h"
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

/// If it is refreshed without a controller, it keeps its tiles.
class UIFestivalLevelSelectTileGrid : public UIPooledScroller {
    DESCRIBE(UIFestivalLevelSelectTileGrid, UIPooledScroller)
public:
    void OnRefreshContent(const Param& parameter) override;
    // Returns what the last refresh with a controller stored, so the tiles must be set before the
    // scroller asks for them.
    GridItems GridDataSource() const override { return m_tiles; }
    Param GridDataSourceFocus() const override { return m_tileFocusObject; }

private:
    IUIFestivalLevelSelectScreenController::LevelTiles m_tiles;
    // Taken from m_tiles in the same refresh, and an empty Param if there are no tiles.
    Param m_tileFocusObject;
};

class UIFestivalLevelSelectGridEntry : public UIGridEntry {
    DESCRIBE(UIFestivalLevelSelectGridEntry, UIGridEntry, m_tile)
public:
    // The tile is filled only when its entry comes into view. m_dataObject must hold a level tile
    // controller by then, as the result of the conversion is dereferenced.
    void IsOnscreenCallback() override { m_tile->Refresh(*m_dataObject.As<IUIFestivalLevelSelectTileController>()); }
    void IsOffscreenCallback() override { m_tile->Clear(); }

private:
    Ref<UIFestivalLevelSelectTile> m_tile;
};

// Unlike the grid of matches, it names no tile to focus.
class UIFestivalOverviewTileGrid : public UIPooledScroller {
    DESCRIBE(UIFestivalOverviewTileGrid, UIPooledScroller)
public:
    void OnRefreshContent(const Param& parameter) override;
    GridItems GridDataSource() const override { return m_tileControllers; }

private:
    IUIFestivalOverviewScreenController::OverviewTiles m_tileControllers;
};

class UIFestivalOverviewGridEntry : public UIGridEntry {
    DESCRIBE(UIFestivalOverviewGridEntry, UIGridEntry, m_tile)
public:
    // The same contract as for a match's entry, but with an overview tile controller: it must be
    // in place before the entry is shown.
    void IsOnscreenCallback() override { m_tile->Refresh(*m_dataObject.As<IUIFestivalOverviewTileController>()); }
    void IsOffscreenCallback() override { m_tile->Clear(); }

private:
    Ref<UIFestivalOverviewTile> m_tile;
};

}  // namespace gridlane
