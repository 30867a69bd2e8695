#include "ui/lists/ui_boiler_plate_tile.h"

namespace gridlane {

DESCRIBED(UIBoilerPlateTile)
DESCRIBED(UIBoilerPlateGridEntry)

void UIBoilerPlateTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // The entry itself refreshes the tiles that are switched on, so only the others are left.
    for (const Ref<UIElement>& tile : m_tiles) {
        if (!tile->Owner().IsActiveSelf()) {
            tile->OnRefreshContent(parameter);
        }
    }
}

}  // namespace gridlane
