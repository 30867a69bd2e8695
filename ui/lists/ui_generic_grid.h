// The list of tiles that most screens have: a controller names the items, and each item fills its tile.
#pragma once

#include "ui/lists/i_ui_generic_grid_controller.h"
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

/// T is the tile, an element that calls RefreshUI of the controller that it is refreshed with. A grid and its entry
/// need a described class each, so that templates can name them:
///
///     class UIMatchGrid : public UIGenericGrid<UIMatch> {
///         DESCRIBE(UIMatchGrid, UIPooledScroller)
///     };
///     class UIMatchGridEntry : public UIGenericGridEntry<UIMatch> {
///         DESCRIBE(UIMatchGridEntry, UIGridEntry, m_tile)
///     };
template <class T>
class UIGenericGrid : public UIPooledScroller {
public:
    /// Anything but a grid controller is ignored.
    void OnRefreshContent(const Param& parameter) override {
        if (auto* controller = parameter.As<IUIGenericGridController<T>>()) {
            SetController(controller);
            UIPooledScroller::OnRefreshContent(parameter);
        }
    }
    /// Goes to the focused element again.
    void ForceRefreshGridFocus() { DetectChanges(true); }

    GridItems GridDataSource() const override {
        return m_gridController ? GridItems(m_gridController->ElementControllers({})) : GridItems();
    }
    Param GridDataSourceFocus() const override {
        return m_gridController ? Param(m_gridController->FocusedElement({})) : Param();
    }

protected:
    void SetController(IUIGenericGridController<T>* controller) { m_gridController = controller; }
    IUIGenericGridController<T>* GridController() const { return m_gridController.Get(); }

private:
    Use<IUIGenericGridController<T>> m_gridController;
};

/// Hands its item to its tile, and to all elements on the tile that are switched on.
template <class T>
class UIGenericGridEntry : public UIGridEntry {
public:
    void IsOnscreenCallback() override {
        UIGridEntry::IsOnscreenCallback();
        if (Ref<T> tile = Tile()) {
            RefreshActiveElements(tile->Owner(), m_dataObject.As<IUIElementController<T>>() ? m_dataObject : Param());
        }
    }
    Ref<T> Tile() const { return m_tile ? Ref<T>(m_tile) : Owner().template FindBelow<T>(Inactive::Include); }

protected:
    OptionalRef<T> m_tile;  // the first on the entry, unless another is named
};

}  // namespace gridlane
