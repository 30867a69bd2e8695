// The recycling list whose items may differ in size: locations, matches, the store.
#pragma once

#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

/// It places the entries itself, and sets their anchors for that. Entries that aren't in use are hidden but stay
/// active. Each refresh goes to the focus item, else to the focus position, else to the start.
class UIPooledScroller : public UIRecyclingList {
    DESCRIBE(UIPooledScroller, UIRecyclingList, m_getLayoutSettingsFromLayoutGroup, m_layoutGroupSpacing,
             m_layoutGroupPaddingStart, m_layoutGroupPaddingEnd)
public:
    UIPooledScroller();

    void DetectGridChanges(bool resetParentScrollRect) override { DetectChanges(resetParentScrollRect); }
    /// Without `clear`, the entries are left alone as long as the items are the same.
    void DetectChanges(bool clear);
    /// Sizes are asked for again only when the number of items changes, or by this.
    void ForceCacheSizes();
    void ClearUsedGridEntries();

    /// The scroll view's position to open at when there is no focus item; 0: the start.
    virtual float GridDataSourceFocusPosition() const { return 0; }

protected:
    /// May give one item another size than all have.
    virtual void ConfirmGridEntrySize(int /*index*/, float& /*width*/, float& /*height*/) {}
    /// May show one item with an entry of its own, made by SetupGridEntry, in place of the one that is offered.
    virtual void ConfirmGridEntry(int /*index*/, Ref<UIGridEntry>& /*entry*/) {}
    /// The room before, between and behind the items.
    virtual ListRuler::Gaps ItemGaps() const { return Gaps(); }

    void InitSettings() override;
    Ref<UIGridEntry> SetupGridEntry(const ObjectTemplate& prefab) override;
    void CacheSizes() override;
    bool AddGridEntry(int index, End end) override;
    void RemoveGridEntry(End end) override;
    bool UsesBuffers() const override { return Along() == 0; }

    /// Puts a child so far from the list's beginning, in the middle of its breadth.
    void Place(RectTransform& child, float distance, glm::vec2 size) const;

private:
    void PlaceEntry(UIGridEntry& entry, int index) const;

    bool m_getLayoutSettingsFromLayoutGroup = true;
    std::vector<glm::vec2> m_gridEntrySizes;  // by item
};

}  // namespace gridlane
