// A recycling list whose items can have different sizes: locations, matches, the store.
#pragma once

#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

/// It places the entries itself and changes their anchors for that. Entries that aren't in use are hidden, but stay
/// active. Each refresh scrolls to the focus item if there is one, else to the focus position, else to the start.
class UIPooledScroller : public UIRecyclingList {
    DESCRIBE(UIPooledScroller, UIRecyclingList, m_getLayoutSettingsFromLayoutGroup, m_layoutGroupSpacing,
             m_layoutGroupPaddingStart, m_layoutGroupPaddingEnd)
public:
    UIPooledScroller();

    void DetectGridChanges(bool resetParentScrollRect) override { DetectChanges(resetParentScrollRect); }
    /// If `clear` is false, the entries don't change as long as the items are the same.
    void DetectChanges(bool clear);
    /// Asks for the sizes of the items again. Otherwise this happens only when the number of items changes.
    void ForceCacheSizes();
    void ClearUsedGridEntries();

    /// The scroll view's position to start at when there is no focus item; 0 means the start.
    virtual float GridDataSourceFocusPosition() const { return 0; }

protected:
    /// Override it to give an item a size that differs from the usual one.
    virtual void ConfirmGridEntrySize(int /*index*/, float& /*width*/, float& /*height*/) {}
    /// Override it to show an item with an entry of its own, made by SetupGridEntry, instead of the given one.
    virtual void ConfirmGridEntry(int /*index*/, Ref<UIGridEntry>& /*entry*/) {}
    /// The gaps before, between and after the items.
    virtual ListRuler::Gaps ItemGaps() const { return Gaps(); }

    void InitSettings() override;
    Ref<UIGridEntry> SetupGridEntry(const ObjectTemplate& prefab) override;
    void CacheSizes() override;
    bool AddGridEntry(int index, End end) override;
    void RemoveGridEntry(End end) override;
    bool UsesBuffers() const override { return Along() == 0; }

    /// Places a child at that distance from the start of the list, in the middle of its breadth.
    void Place(RectTransform& child, float distance, glm::vec2 size) const;

private:
    void PlaceEntry(UIGridEntry& entry, int index) const;

    bool m_getLayoutSettingsFromLayoutGroup = true;
    std::vector<glm::vec2> m_gridEntrySizes;  // one for each item
};

}  // namespace gridlane
