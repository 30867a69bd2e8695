// A short list that has an entry for each item, such as saved hands or a row of products.
#pragma once

#include "engine/assets/object_template.h"
#include "ui/lists/grid_items.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

/// An entry is created when its item is added, and destroyed when the item is removed. A layout group places the
/// entries. New ones are added at the end, wherever their item is in the data, unless the grid is sorted. Each entry
/// shows its item in SetupCallback.
class UIGrid : public UIElement {
    DESCRIBE(UIGrid, UIElement, m_gridEntryPrefab, m_parentScrollRectDefaultVerticalNormalizedPosition,
             m_parentScrollRectDefaultHorizontalNormalizedPosition)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// Call it whenever the data has changed. It scrolls back only if an item was added or removed.
    virtual void DetectGridChanges(bool resetParentScrollRect);

    virtual GridItems GridDataSource() const { return {}; }
    virtual std::shared_ptr<ObjectTemplate> GridEntryPrefab() const { return m_gridEntryPrefab; }
    const std::vector<Ref<UIGridEntry>>& GridEntries() const { return m_gridEntries; }

protected:
    void LateUpdateCallback() override;

    /// Both return whether they have changed anything.
    virtual bool CheckForGridDeletions();
    virtual bool CheckForGridAdditions();
    virtual void SortGridEntries();
    virtual void RefreshGridEntries();

    virtual bool ShouldDeleteGridEntryCallback(const UIGridEntry& /*entry*/) const { return false; }
    virtual bool ShouldAddGridDataSourceObjectCallback(const Param& /*item*/) const { return true; }
    virtual bool IsGridSorted() const { return false; }
    /// Returns a negative number if `a` comes before `b`.
    virtual int SortGridEntriesCallback(const UIGridEntry& /*a*/, const UIGridEntry& /*b*/) const { return 0; }

    /// Null if the template has no UIGridEntry.
    virtual Ref<UIGridEntry> InstantiateGridEntry(const ObjectTemplate& prefab, const Param& item);
    virtual Ref<UIGridEntry> AddGridEntry(const ObjectTemplate& prefab, const Param& item);
    virtual void RemoveGridEntryAtIndex(int index);

    std::shared_ptr<ObjectTemplate> m_gridEntryPrefab;
    float m_parentScrollRectDefaultVerticalNormalizedPosition = 1;
    float m_parentScrollRectDefaultHorizontalNormalizedPosition = 0;
    std::vector<Ref<UIGridEntry>> m_gridEntries;  // in the order in which they are shown

private:
    bool m_resetParentScrollRect = false;
};

}  // namespace gridlane
