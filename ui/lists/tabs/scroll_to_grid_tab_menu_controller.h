// Connects tabs with the sections of one long grid, as in the store.
#pragma once

#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

/// A click on a tab scrolls to its section, and scrolling highlights the tab of the current section. Use it to refresh
/// both the grid and the menu, make it the listener of the tabs' UIGridTabMenuBehaviours, and call
/// OnGridScrollRectChanged whenever the grid moves.
template <class T>
class ScrollToGridTabMenuController : public Object,
                                      public IUIGenericGridController<T>,
                                      public IUIElementController<UITabbedMenu>,
                                      public IGridTabClickedListener<T> {
public:
    struct TabBookmark {
        int TabIndex;
        int FirstTabEntryIndex;
        int LastTabEntryIndex;
    };

    /// Add all entries of one tab before those of the next.
    void AddGridEntryController(int tabIndex, TileController<T> entry) {
        int index = static_cast<int>(m_entries.size());
        m_entries.push_back(std::move(entry));
        if (TabBookmark* bookmark = BookmarkOf(tabIndex)) {
            bookmark->LastTabEntryIndex = index;
        } else {
            m_bookmarks.push_back({tabIndex, index, index});
        }
    }
    void ClearGridEntries() {
        m_bookmarks.clear();
        m_entries.clear();
        m_focus = nullptr;
    }
    /// Null means the first entry.
    void SetFocus(const TileController<T>& entry) { m_focus = entry || m_entries.empty() ? entry : m_entries.front(); }
    void SetOnTabClickCallback(std::function<void(int tabIndex)> callback) { m_onTabClick = std::move(callback); }

    const TileControllers<T>& ElementControllers(TilesOf<T>) const override { return m_entries; }
    TileController<T> FocusedElement(TilesOf<T>) const override { return m_focus; }
    void RefreshUI(UITabbedMenu& menu) override { m_menu = menu; }

    void OnTabEntered(int tabIndex, UIGenericGrid<T>& grid, bool wasEnteredByClick, bool) override {
        if (const TabBookmark* bookmark = BookmarkOf(tabIndex); bookmark && wasEnteredByClick) {
            m_focus = m_entries[static_cast<size_t>(bookmark->FirstTabEntryIndex)];
            grid.ForceRefreshGridFocus();
            if (m_onTabClick) {
                m_onTabClick(tabIndex);
            }
        }
    }
    void OnTabExited(int, UIGenericGrid<T>&) override {}

    void OnGridScrollRectChanged(const UIGenericGrid<T>& grid) {
        if (!m_menu || m_bookmarks.empty() || grid.IsScrollingToObject()) {
            return;
        }
        constexpr float kNear = 0.01f;
        auto distanceTo = [&](const TabBookmark& bookmark) {
            return grid.ProgressAt(bookmark.FirstTabEntryIndex) - grid.Progress();
        };
        // Several short sections may be visible at the end of the grid. The one that the player has chosen stays
        // highlighted then.
        const TabBookmark* open = BookmarkOf(m_menu->CurrentActiveTabIndex());
        if (open && std::abs(distanceTo(*open)) <= kNear) {
            return;
        }
        auto reached = std::find_if(m_bookmarks.rbegin(), std::prev(m_bookmarks.rend()),
                                    [&](const TabBookmark& bookmark) { return distanceTo(bookmark) <= kNear; });
        m_menu->SelectTab(reached->TabIndex);
    }

private:
    TabBookmark* BookmarkOf(int tabIndex) {
        auto found = std::ranges::find(m_bookmarks, tabIndex, &TabBookmark::TabIndex);
        return found == m_bookmarks.end() ? nullptr : &*found;
    }

    TileControllers<T> m_entries;
    std::vector<TabBookmark> m_bookmarks;
    TileController<T> m_focus;
    Ref<UITabbedMenu> m_menu;
    std::function<void(int)> m_onTabClick;
};

}  // namespace gridlane
