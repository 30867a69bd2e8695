// A tile that can be one of several, for grids whose items are of different kinds.
#pragma once

#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

/// Each of its tiles hears every refresh once, and switches itself on when the controller is meant for it, else off.
class UIBoilerPlateTile : public UIElement {
    DESCRIBE(UIBoilerPlateTile, UIElement, m_tiles)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<Ref<UIElement>> m_tiles;
};

class UIBoilerPlateGridEntry : public UIGenericGridEntry<UIBoilerPlateTile> {
    DESCRIBE(UIBoilerPlateGridEntry, UIGridEntry, m_tile)
};

}  // namespace gridlane
