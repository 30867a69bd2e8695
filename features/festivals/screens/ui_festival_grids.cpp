/*
 * Takes the tile controllers from the screen's controller and then lets the pooled scroller
 * refresh. The lists are replaced before the base call, because GridDataSource hands out these
 * very members.
 */
#include "features/festivals/screens/ui_festival_grids.h"

namespace gridlane {

DESCRIBED(UIFestivalLevelSelectTileGrid)
DESCRIBED(UIFestivalLevelSelectGridEntry)
DESCRIBED(UIFestivalOverviewTileGrid)
DESCRIBED(UIFestivalOverviewGridEntry)

void UIFestivalLevelSelectTileGrid::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIFestivalLevelSelectScreenController>()) {
        m_tiles = controller->LevelSelectTileControllers();
        // An empty list has no tile to focus, and at() would throw for whatever index the
        // controller gives.
        m_tileFocusObject =
            m_tiles.empty() ? Param() : Param(m_tiles.at(static_cast<size_t>(controller->LastLevelWonTileIndex())));
    }
    UIPooledScroller::OnRefreshContent(parameter);
}

void UIFestivalOverviewTileGrid::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIFestivalOverviewScreenController>()) {
        m_tileControllers = controller->OverviewTileControllers();
    }
    UIPooledScroller::OnRefreshContent(parameter);
}

}  // namespace gridlane
