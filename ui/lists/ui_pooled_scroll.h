// The recycling list for items of one size: the garage, leaderboards, packs.
#pragma once

#include "ui/lists/ui_recycling_list.h"

namespace gridlane {

/// Its layout group places the entries, between two empty spacers that stand in for all items before and behind them.
/// Entries that aren't in use are switched off. Each refresh gives every entry in use its item again, also the same
/// one, and ends with PooledScrollerRefreshed.
class UIPooledScroll : public UIRecyclingList {
    DESCRIBE(UIPooledScroll, UIRecyclingList, m_doShuffle)
public:
    UIPooledScroll();

    /// With a reset it goes to the focus item, or else to the start; without one it stays where it is.
    void DetectGridChanges(bool resetParentScrollRect) override;

    float GetContentHeaderSize() const { return m_contentHeader ? m_contentHeader->MinSize()[Along()] : 0; }
    float GetContentFooterSize() const { return m_contentFooter ? m_contentFooter->MinSize()[Along()] : 0; }

protected:
    /// The items that a refresh gives to the entries, as far as there are entries.
    virtual IndexRange CalculateGridDataSourceRange(bool reset) const;
    virtual void RefreshGridEntries(IndexRange range, bool reset);
    /// Gives an entry its item, and takes it away.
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

    bool m_doShuffle = false;  // when an item leaves, the others keep their entries
    Ref<LayoutElement> m_contentHeader;
    Ref<LayoutElement> m_contentFooter;
};

}  // namespace gridlane
