/*
 * Keeps a set of entry objects in step with a data source by comparing the two on each refresh.
 * DetectGridChanges first drops entries whose item is gone, then creates entries for items that
 * have none, sorts if the grid asks for it, and finally lets the entries show their items again.
 * Scrolling back is only noted there and is carried out in the late update.
 */
#include "ui/lists/ui_grid.h"

#include "engine/ui/scroll_view.h"

namespace gridlane {

DESCRIBED(UIGrid)

void UIGrid::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    DetectGridChanges(true);
}

void UIGrid::DetectGridChanges(bool resetParentScrollRect) {
    bool deleted = CheckForGridDeletions();
    bool added = CheckForGridAdditions();
    if (IsGridSorted()) {
        SortGridEntries();
    }
    RefreshGridEntries();
    // The request stays set until LateUpdateCallback takes it, so a second call without changes in
    // the same frame doesn't cancel it.
    m_resetParentScrollRect |= resetParentScrollRect && (deleted || added);
}

bool UIGrid::CheckForGridDeletions() {
    GridItems items = GridDataSource();
    size_t before = m_gridEntries.size();
    // Without a data source nothing is deleted. Going backwards keeps the remaining indices valid
    // after each removal.
    for (size_t i = items ? before : 0; i-- > 0;) {
        const Ref<UIGridEntry>& entry = m_gridEntries[i];
        if (!entry || items.IndexOf(entry->DataObject()) < 0 || ShouldDeleteGridEntryCallback(*entry)) {
            RemoveGridEntryAtIndex(static_cast<int>(i));
        }
    }
    return m_gridEntries.size() != before;
}

bool UIGrid::CheckForGridAdditions() {
    GridItems items = GridDataSource();
    std::shared_ptr<ObjectTemplate> prefab = GridEntryPrefab();
    bool added = false;
    for (int i = 0; prefab && i < items.Count(); ++i) {
        Param item = items[i];
        auto shows = [&](const Ref<UIGridEntry>& entry) { return entry && entry->DataObject() == item; };
        // Entries are matched by item and not by position, so an item that occurs twice in the
        // data gets one entry.
        if (std::ranges::none_of(m_gridEntries, shows) && ShouldAddGridDataSourceObjectCallback(item)) {
            AddGridEntry(*prefab, item);
            added = true;
        }
    }
    return added;
}

void UIGrid::SortGridEntries() {
    // Entries that compare as equal keep their order, so they don't swap places from one refresh
    // to the next.
    std::ranges::stable_sort(m_gridEntries, [this](const Ref<UIGridEntry>& a, const Ref<UIGridEntry>& b) {
        return SortGridEntriesCallback(*a, *b) < 0;
    });
    int place = 0;
    for (const Ref<UIGridEntry>& entry : m_gridEntries) {
        entry->Owner().SetSiblingIndex(place++);
    }
}

void UIGrid::RefreshGridEntries() {
    // The loop runs over a copy, so that a SetupCallback that adds or removes entries can't
    // invalidate it.
    for (const Ref<UIGridEntry>& entry : std::vector(m_gridEntries)) {
        entry->SetupCallback();
    }
}

Ref<UIGridEntry> UIGrid::InstantiateGridEntry(const ObjectTemplate& prefab, const Param& item) {
    Ref<UIGridEntry> entry = UIGridEntry::Make(prefab, Owner());
    if (entry) {
        entry->SetDataObject(item);
    }
    return entry;
}

Ref<UIGridEntry> UIGrid::AddGridEntry(const ObjectTemplate& prefab, const Param& item) {
    Ref<UIGridEntry> entry = InstantiateGridEntry(prefab, item);
    if (entry) {
        m_gridEntries.push_back(entry);
    }
    return entry;
}

void UIGrid::RemoveGridEntryAtIndex(int index) {
    if (Ref<UIGridEntry> entry = m_gridEntries.at(static_cast<size_t>(index))) {
        entry->Owner().SetActive(false);
        entry->Owner().Destroy();
    }
    m_gridEntries.erase(m_gridEntries.begin() + index);
}

void UIGrid::LateUpdateCallback() {
    UIElement::LateUpdateCallback();
    if (!std::exchange(m_resetParentScrollRect, false)) {
        return;
    }
    if (Ref<ScrollView> view = Owner().FindAbove<ScrollView>(Inactive::Include)) {
        // A normalised position is a share of the scrollable length, so the layout must take in
        // the changed entries before the position is set.
        Canvas::LayOutNow();
        view->StopMovement();
        view->SetNormalizedPosition({m_parentScrollRectDefaultHorizontalNormalizedPosition,
                                     m_parentScrollRectDefaultVerticalNormalizedPosition});
    }
}

}  // namespace gridlane
