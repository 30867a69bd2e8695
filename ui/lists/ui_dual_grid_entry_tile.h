// Two tiles of the same kind that share one place in a grid.
#pragma once

#include "ui/framework/ui_element.h"
#include "ui/lists/i_ui_generic_grid_controller.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

/// A DualGridEntryTileController fills both tiles. With the controller of a single tile only the first one is shown.
/// Templates need the name of a derived class: DESCRIBE(UIDualProductTile, UIElement, m_tile1, m_tile2).
template <class T>
class UIDualGridEntryTile : public UIElement {
public:
    void OnRefreshContent(const Param& parameter) override {
        UIElement::OnRefreshContent(parameter);
        if (auto* both = parameter.As<IUIElementController<UIDualGridEntryTile>>()) {
            UIUtils::SetGameObjectActive(m_tile2, true);
            both->RefreshUI(*this);
        }
        if (parameter.As<IUIElementController<T>>()) {
            UIUtils::SetGameObjectActive(m_tile2, false);
            m_tile1->OnRefreshContent(parameter);
        }
    }
    void RefreshTile1(const TileController<T>& controller) { m_tile1->OnRefreshContent(controller); }
    void RefreshTile2(const TileController<T>& controller) { m_tile2->OnRefreshContent(controller); }

protected:
    Ref<T> m_tile1;
    Ref<T> m_tile2;
};

template <class T>
class DualGridEntryTileController : public Object, public IUIElementController<UIDualGridEntryTile<T>> {
public:
    DualGridEntryTileController(TileController<T> controller1, TileController<T> controller2)
        : m_controller1(std::move(controller1)), m_controller2(std::move(controller2)) {}

    void RefreshUI(UIDualGridEntryTile<T>& tile) override {
        tile.RefreshTile1(m_controller1);
        tile.RefreshTile2(m_controller2);
    }

private:
    TileController<T> m_controller1;
    TileController<T> m_controller2;
};

}  // namespace gridlane
