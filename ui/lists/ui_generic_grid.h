// The kind of list that most screens use: a controller supplies the items, and each item fills its tile.
#pragma once

#include "ui/lists/i_ui_generic_grid_controller.h"
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

/// T is the tile. It is an element that calls RefreshUI of the controller with which it is refreshed. Each grid and its
/// entry need a class of their own, so that templates can name them:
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
    /// Ignores parameters that aren't grid controllers.
    void OnRefreshContent(const Param& parameter) override {
        if (auto* controller = parameter.As<IUIGenericGridController<T>>()) {
            SetController(controller);
            UIPooledScroller::OnRefreshContent(parameter);
        }
    }
    /// Scrolls to the focused element again.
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

/// Passes its item on to its tile, and to all elements on the tile that are switched on.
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
    OptionalRef<T> m_tile;  // if not set, the first tile on the entry
};

}  // namespace gridlane
