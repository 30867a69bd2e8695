// A short list with one entry for each item: saved hands, a row of products.
#pragma once

#include "engine/assets/object_template.h"
#include "ui/lists/grid_items.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

/// Entries are made when an item comes and destroyed when it goes; a layout group places them. New ones go to the end,
/// wherever their item stands in the data, unless the grid is sorted. Each shows its item in SetupCallback.
class UIGrid : public UIElement {
    DESCRIBE(UIGrid, UIElement, m_gridEntryPrefab, m_parentScrollRectDefaultVerticalNormalizedPosition,
             m_parentScrollRectDefaultHorizontalNormalizedPosition)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// To be called whenever the data has changed. It scrolls back only when an item has come or gone.
    virtual void DetectGridChanges(bool resetParentScrollRect);

    virtual GridItems GridDataSource() const { return {}; }
    virtual std::shared_ptr<ObjectTemplate> GridEntryPrefab() const { return m_gridEntryPrefab; }
    const std::vector<Ref<UIGridEntry>>& GridEntries() const { return m_gridEntries; }

protected:
    void LateUpdateCallback() override;

    /// Whether they found anything.
    virtual bool CheckForGridDeletions();
    virtual bool CheckForGridAdditions();
    virtual void SortGridEntries();
    virtual void RefreshGridEntries();

    virtual bool ShouldDeleteGridEntryCallback(const UIGridEntry& /*entry*/) const { return false; }
    virtual bool ShouldAddGridDataSourceObjectCallback(const Param& /*item*/) const { return true; }
    virtual bool IsGridSorted() const { return false; }
    /// Below 0 when the first comes before the second.
    virtual int SortGridEntriesCallback(const UIGridEntry& /*a*/, const UIGridEntry& /*b*/) const { return 0; }

    /// None when the template is no entry.
    virtual Ref<UIGridEntry> InstantiateGridEntry(const ObjectTemplate& prefab, const Param& item);
    virtual Ref<UIGridEntry> AddGridEntry(const ObjectTemplate& prefab, const Param& item);
    virtual void RemoveGridEntryAtIndex(int index);

    std::shared_ptr<ObjectTemplate> m_gridEntryPrefab;
    float m_parentScrollRectDefaultVerticalNormalizedPosition = 1;
    float m_parentScrollRectDefaultHorizontalNormalizedPosition = 0;
    std::vector<Ref<UIGridEntry>> m_gridEntries;  // as they are shown

private:
    bool m_resetParentScrollRect = false;
};

}  // namespace gridlane
