/*
 * Turns a list of location controllers into a strip of tiles. The grid sizes each entry by whether
 * its location is unlocked, and an entry hands its controller to the tile when it comes on screen.
 */
#include "features/campaign/locations/ui_location_grid.h"

namespace gridlane {

DESCRIBED(UILocationGrid)
DESCRIBED(UILocationGridEntry)

void UILocationGrid::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIGenericGridController<UILocation>>()) {
        SetController(controller);
        if (HasBeenPopulated()) {
            ClearUsedGridEntries();
            ForceCacheSizes();  // a location may have been unlocked, and become wider
        }
        UIGenericGrid::OnRefreshContent(parameter);
    }
}

void UILocationGrid::ConfirmGridEntrySize(int index, float& width, float& height) {
    auto* location = GridDataSource()[index].As<IUILocationController>();
    // At height 400, a ratio of 0.5 gives width 200. An entry without a location controller gets
    // the locked ratio.
    width = height * (location && location->IsUnlocked() ? m_unlockedPanelAspectRatio : m_lockedPanelAspectRatio);
}

void UILocationGridEntry::IsOnscreenCallback() {
    if (auto* controller = m_dataObject.As<IUILocationController>()) {
        Tile()->Setup(*controller);
    }
}

}  // namespace gridlane
