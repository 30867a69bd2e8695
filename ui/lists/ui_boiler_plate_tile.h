// A tile that can look like one of several others, for grids with different kinds of items.
#pragma once

#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

/// Each of those tiles gets every refresh once. It switches itself on if the controller is meant for it, and otherwise
/// off.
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
