// A recycling list for items of equal size: the garage, leaderboards, packs.
#pragma once

#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

/// A layout group places the entries between two empty spacers, which stand for all items before and after them.
/// Entries that aren't in use are switched off. Each refresh gives all entries in use their items again, even if they
/// are the same, and then routes PooledScrollerRefreshed.
class UIPooledScroll : public UIRecyclingList {
    DESCRIBE(UIPooledScroll, UIRecyclingList, m_doShuffle)
public:
    UIPooledScroll();

    /// With a reset, the list scrolls to the focus item, or else to the start. Otherwise it keeps its position.
    void DetectGridChanges(bool resetParentScrollRect) override;

    float GetContentHeaderSize() const { return m_contentHeader ? m_contentHeader->MinSize()[Along()] : 0; }
    float GetContentFooterSize() const { return m_contentFooter ? m_contentFooter->MinSize()[Along()] : 0; }

protected:
    /// The range of items that a refresh gives to the entries. UpdateVisibility then adds what the window still lacks.
    virtual IndexRange CalculateGridDataSourceRange(bool reset) const;
    virtual void RefreshGridEntries(IndexRange range, bool reset);
    /// These two give an entry its item, and take it away.
    virtual void ActivateGridEntry(UIGridEntry& entry, int index);
    virtual void DeactivateGridEntry(UIGridEntry& entry);

    void InitSettings() override;
    Ref<UIGridEntry> SetupGridEntry(const ObjectTemplate& prefab) override;
    void CacheSizes() override;
    bool AddGridEntry(int index, End end) override;
    void RemoveGridEntry(End end) override;
    void OnEntriesChanged() override;

private:
    Ref<LayoutElement> MakeSpacer(std::string name);
    void SetLength(LayoutElement& element, float length) const;
    void Shuffle(int firstIndex);
    void UpdateContentHeaderAndFooter();

    bool m_doShuffle = false;  // if set, the other items keep their entries when one is removed
    Ref<LayoutElement> m_contentHeader;
    Ref<LayoutElement> m_contentFooter;
};

}  // namespace gridlane
