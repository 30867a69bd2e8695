// A list of any length that has only as many entries as fill its window.
#pragma once

#include "engine/assets/object_template.h"
#include "engine/ui/scroll_view.h"
#include "foundation/maths/curve_utils.h"
#include "platform/assets/i_async_resource_loader.h"
#include "ui/lists/i_grid_scroller.h"
#include "ui/lists/list_ruler.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

/// An entry that leaves the window on one side comes back on the other with another item. Derive from one of its two
/// kinds: UIPooledScroll, whose items are all of one size and which keeps its place when they change, or
/// UIPooledScroller (mostly as a UIGenericGrid), whose items may differ in size. Both need only GridDataSource:
///
///     class UIRivalList : public UIPooledScroll {
///         DESCRIBE(UIRivalList, UIPooledScroll)
///         GridItems GridDataSource() const override { return m_rivals; }
///
/// The list is the content of a scroll view; the templates ListDown and ListAcross bring both:
///
///     "Rivals": {"template": "ListDown", "children": {
///         "Content": {"UIRivalList": {"m_gridEntryPrefab": "RivalEntry"}}}}
///
/// Its layout group gives spacing and padding. The first OnRefreshContent fills it, at the end of that frame.
class UIRecyclingList : public UIElement, public IGridScroller {
    DESCRIBE(UIRecyclingList, UIElement, m_gridEntryPrefab, m_gridEntryPrefabName, m_numVisibleGridEntries,
             m_numBufferGridEntriesAtStart, m_numBufferGridEntriesAtEnd, m_minTimeToScrollEntries,
             m_maxTimeToScrollEntries, m_parentScrollRectDefaultVerticalNormalizedPosition,
             m_parentScrollRectDefaultHorizontalNormalizedPosition, m_resourceLoader)
public:
    void OnInit(const Param& parameter) override;
    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

    GridItems GridDataSource() const override { return {}; }
    /// The item that a refresh brings into view.
    virtual Param GridDataSourceFocus() const { return {}; }
    /// The list waits until there is one.
    virtual std::shared_ptr<ObjectTemplate> GridEntryPrefab() const { return m_gridEntryPrefab; }

    /// Glides until the item is the first in the window; to the start for one that isn't in the list. Input is off
    /// meanwhile: Screen_EnableInput is routed with false and, however it ends, with true.
    void ScrollToObject(const Param& item) { ScrollToPosition(CalculateScrollPosition(item)); }
    void ScrollToPosition(float target);
    bool IsScrollingToObject() const { return m_isScrollingToObject; }
    /// The scroll view's position along the list at which an item is the first in the window, as far as it can be.
    float CalculateScrollPosition(const Param& item) const;
    /// How far it is scrolled, from 0 at the start to 1 at the end; and how far it is with that item first.
    float Progress() const;
    float ProgressAt(int index) const;

    bool HasBeenPopulated() const { return m_hasBeenPopulated; }
    Ref<ScrollView> ParentScrollRect() const { return Owner().FindAbove<ScrollView>(Inactive::Include); }
    RectTransform& ScrollerRectTransform() const final { return *Owner().GetRect(); }
    const std::vector<Ref<UIGridEntry>>& GridEntriesUsed() const final { return m_gridEntriesUsed; }
    const std::vector<Ref<UIGridEntry>>& GridEntriesUnused() const { return m_gridEntriesUnused; }

    /// Sizes are along the list, and 0 until it has been filled.
    float GetGridEntrySize() const { return m_gridEntrySize; }
    float GetGridEntryPadding() const { return m_layoutGroupPaddingStart; }
    float GetGridEntrySpacing() const { return m_layoutGroupSpacing; }
    float GetParentScrollRectContentSize() const { return m_ruler.Length(); }
    /// In the list's own space.
    Rect CalculateGridEntryRect(int index) const;
    glm::vec2 GetGridEntryPosition(int entryIndex) const final;

protected:
    enum class End { Front, Back };

    void LateUpdateCallback() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // ---- What the kinds of lists do in their own way
    virtual bool IsReadyToPopulate() const { return GridEntryPrefab() != nullptr; }
    /// Once, before the first entry is made.
    virtual void InitSettings() = 0;
    /// A new entry, not shown yet.
    virtual Ref<UIGridEntry> SetupGridEntry(const ObjectTemplate& prefab) = 0;
    /// Lays the ruler for the present items and entry size, and ends with FitToRuler.
    virtual void CacheSizes() = 0;
    /// Shows an item at one end of those in use; false when no entry is left for it.
    virtual bool AddGridEntry(int index, End end) = 0;
    /// Takes an entry's item away, and the entry out of sight.
    virtual void RemoveGridEntry(End end) = 0;
    /// Other items are shown than before.
    virtual void OnEntriesChanged() {}
    /// Whether items just outside the window are kept ready.
    virtual bool UsesBuffers() const { return true; }
    /// Once, when the first items are shown.
    virtual void OnGridPopulated() {}

    // ---- What they share
    /// Spacing and padding; none when the list has no layout group.
    Ref<LineLayout> ReadLayoutGroup();
    /// Gives the list the ruler's length, and enough entries to fill the window wherever it stands.
    void FitToRuler();
    /// Shows the items in and near the window, and no others.
    void UpdateVisibility();
    void SetScrollPosition(float position);
    float DefaultScrollPosition() const;

    /// 0 for a list across, 1 for one down: the index of that direction in a vector.
    int Along() const { return m_isVertical ? 1 : 0; }
    ListRuler::Gaps Gaps() const { return {m_layoutGroupPaddingStart, m_layoutGroupSpacing, m_layoutGroupPaddingEnd}; }
    IndexRange UsedRange() const;
    bool HasEntries() const { return !m_gridEntriesCreated.empty(); }
    /// The distances along the list at which the part begins and ends that the player can see.
    glm::vec2 SeenSpan() const;
    void InsertUsed(const Ref<UIGridEntry>& entry, End end);
    Ref<UIGridEntry> TakeUsed(End end);

    std::shared_ptr<ObjectTemplate> m_gridEntryPrefab;
    std::string m_gridEntryPrefabName;     // in its place: loaded in the background
    float m_numVisibleGridEntries = 3.5f;  // that fill the window; 0: the entry's template says how large it is
    int m_numBufferGridEntriesAtStart = 1;
    int m_numBufferGridEntriesAtEnd = 1;
    float m_minTimeToScrollEntries = 0;  // seconds of the shortest glide
    float m_maxTimeToScrollEntries = 0;  // and of one along the whole list
    CurveUtils::CurveType m_scrollCurve = CurveUtils::CurveType::kNone;
    float m_parentScrollRectDefaultVerticalNormalizedPosition = 1;
    float m_parentScrollRectDefaultHorizontalNormalizedPosition = 0;
    float m_layoutGroupSpacing = 0;
    float m_layoutGroupPaddingStart = 0;
    float m_layoutGroupPaddingEnd = 0;
    Use<IAsyncResourceLoader> m_resourceLoader;

    Ref<ScrollView> m_parentScrollRect;  // from the first filling on
    ListRuler m_ruler;
    glm::vec2 m_templateSize{0};
    float m_gridEntrySize = 0;
    int m_maxNumGridEntriesVisible = 0;
    int m_maxNumBufferGridEntries = 0;
    std::vector<Ref<UIGridEntry>> m_gridEntriesCreated;
    std::vector<Ref<UIGridEntry>> m_gridEntriesUnused;  // taken from the end
    std::vector<Ref<UIGridEntry>> m_gridEntriesUsed;
    bool m_hasBeenPopulated = false;

private:
    void StartPopulating();
    Routine Populate();
    bool JoinScrollView();
    bool AddToPool();
    void CalculateGridEntrySize();
    float HiddenLength() const;
    IndexRange WantedRange() const;
    void OnParentScrollRectValueChanged();
    Routine Glide(float target);
    void EndGlide();

    bool m_isAskedToFill = false;
    bool m_isVertical = true;
    bool m_followsScrolling = true;  // not while its screen is away
    bool m_movesForward = true;
    bool m_isScrollingToObject = false;
    float m_lastProgress = 0;
    glm::vec2 m_viewSize{0};  // that the entries were sized for
    Started m_populating;
    Started m_gliding;
};

}  // namespace gridlane
