// The map: a strip of locations, of which the locked ones are narrower.
#pragma once

#include "features/campaign/locations/ui_location.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class UILocationGrid : public UIGenericGrid<UILocation> {
    DESCRIBE(UILocationGrid, UIPooledScroller, m_unlockedPanelAspectRatio, m_lockedPanelAspectRatio)
public:
    void OnRefreshContent(const Param& parameter) override;

protected:
    void ConfirmGridEntrySize(int index, float& width, float& height) override;

private:
    float m_unlockedPanelAspectRatio = 1;  // width divided by height
    float m_lockedPanelAspectRatio = 1;
};

class UILocationGridEntry : public UIGenericGridEntry<UILocation> {
    DESCRIBE(UILocationGridEntry, UIGridEntry, m_tile)
public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override { Tile()->Clear(); }
};

}  // namespace gridlane
