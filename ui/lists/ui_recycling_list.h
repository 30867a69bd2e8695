// A list of any length that needs only as many entries as fit into its window.
#pragma once

#include "engine/assets/object_template.h"
#include "engine/ui/scroll_view.h"
#include "foundation/maths/curve_utils.h"
#include "platform/assets/i_async_resource_loader.h"
#include "ui/lists/i_grid_scroller.h"
#include "ui/lists/list_entries.h"

namespace gridlane {

/// An entry that leaves the window on one side is used again on the other side for another item. Derive from one of the
/// two kinds: UIPooledScroll has items of equal size and keeps its position when they change; UIPooledScroller, mostly
/// used as a UIGenericGrid, can have items of different sizes. Both need only GridDataSource:
///
///     class UIRivalList : public UIPooledScroll {
///         DESCRIBE(UIRivalList, UIPooledScroll)
///         GridItems GridDataSource() const override { return m_rivals; }
///
/// The list is the content of a scroll view. The templates ListDown (vertical) and ListAcross (horizontal) contain
/// both:
///
///     "Rivals": {"template": "ListDown", "children": {
///         "Content": {"UIRivalList": {"m_gridEntryPrefab": "RivalEntry"}}}}
///
/// The list takes spacing and padding from its layout group. The first OnRefreshContent fills it at the end of that
/// frame.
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
    /// The item that a refresh scrolls to.
    virtual Param GridDataSourceFocus() const { return {}; }
    /// The list isn't filled until this returns a template.
    virtual std::shared_ptr<ObjectTemplate> GridEntryPrefab() const { return m_gridEntryPrefab; }

    /// Scrolls smoothly until the item is the first in the window, or to the start if the item isn't in the list. The
    /// player's input is off meanwhile: Screen_EnableInput is routed with false first and with true at the end, even if
    /// the scrolling is interrupted.
    void ScrollToObject(const Param& item) { ScrollToPosition(CalculateScrollPosition(item)); }
    void ScrollToPosition(float target);
    bool IsScrollingToObject() const { return m_isScrollingToObject; }
    /// The position of the scroll view at which the item is the first in the window, or as near to it as possible.
    float CalculateScrollPosition(const Param& item) const;
    /// The scroll position, from 0 at the start to 1 at the end; and the one at which that item is the first.
    float Progress() const;
    float ProgressAt(int index) const;

    bool HasBeenPopulated() const { return m_hasBeenPopulated; }
    Ref<ScrollView> ParentScrollRect() const { return Owner().FindAbove<ScrollView>(Inactive::Include); }
    RectTransform& ScrollerRectTransform() const final { return *Owner().GetRect(); }
    const std::vector<Ref<UIGridEntry>>& GridEntriesUsed() const final { return m_entries.Used(); }
    const std::vector<Ref<UIGridEntry>>& GridEntriesUnused() const { return m_entries.Unused(); }

    /// These are measured along the list. They are 0 until it has been filled.
    float GetGridEntrySize() const { return m_gridEntrySize; }
    float GetGridEntryPadding() const { return m_layoutGroupPaddingStart; }
    float GetGridEntrySpacing() const { return m_layoutGroupSpacing; }
    float GetParentScrollRectContentSize() const { return m_ruler.Length(); }
    /// In the list's own coordinates.
    Rect CalculateGridEntryRect(int index) const;
    glm::vec2 GetGridEntryPosition(int entryIndex) const final;

protected:
    using End = ListEntries::End;

    void LateUpdateCallback() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // ---- What each kind of list must implement
    virtual bool IsReadyToPopulate() const { return GridEntryPrefab() != nullptr; }
    /// Called once, before the first entry is created.
    virtual void InitSettings() = 0;
    /// Creates an entry, which isn't visible yet.
    virtual Ref<UIGridEntry> SetupGridEntry(const ObjectTemplate& prefab) = 0;
    /// Sets up the ruler for the current items and the size of the entries, and must call FitToRuler at the end.
    virtual void CacheSizes() = 0;
    /// Shows another item before or after the visible ones. Returns false when there is no free entry.
    virtual bool AddGridEntry(int index, End end) = 0;
    /// Takes the item from the first or the last entry in use, and hides the entry.
    virtual void RemoveGridEntry(End end) = 0;
    /// Called when the list shows other items than before.
    virtual void OnEntriesChanged() {}
    /// Whether entries just outside the window are prepared as well.
    virtual bool UsesBuffers() const { return true; }
    /// Called once, when the first items are shown.
    virtual void OnGridPopulated() {}

    // ---- What all kinds of lists use
    /// Reads spacing and padding. Null if the list has no layout group.
    Ref<LineLayout> ReadLayoutGroup();
    /// Measures everything again if the window has another size than before. A list that showed its focus, or its end,
    /// still does. Each refresh begins with it, because a hidden list doesn't follow its window, and would scroll to a
    /// wrong place.
    bool FitToWindow();
    /// Gives the list the length of the ruler, and creates enough entries to fill the window at any position.
    void FitToRuler();
    /// The items in and near the window.
    IndexRange WantedRange() const;
    /// Shows these, and hides all others.
    void UpdateVisibility();
    void SetScrollPosition(float position);
    /// How much of the list's length is outside the window.
    float HiddenLength() const;

    /// The index of the list's direction in a vector: 0 for a horizontal list, 1 for a vertical one.
    int Along() const { return m_isVertical ? 1 : 0; }
    ListRuler::Gaps Gaps() const { return {m_layoutGroupPaddingStart, m_layoutGroupSpacing, m_layoutGroupPaddingEnd}; }
    bool HasEntries() const { return !m_entries.All().empty(); }
    /// The start and the end of the visible part, as distances along the list.
    glm::vec2 SeenSpan() const;

    std::shared_ptr<ObjectTemplate> m_gridEntryPrefab;
    std::string m_gridEntryPrefabName;     // name of the template, if it is loaded in the background
    float m_numVisibleGridEntries = 3.5f;  // how many fill the window; 0: the template gives their size
    float m_minTimeToScrollEntries = 0;    // seconds for the shortest distance
    float m_maxTimeToScrollEntries = 0;    // seconds for the whole list
    CurveUtils::CurveType m_scrollCurve = CurveUtils::CurveType::kNone;
    float m_layoutGroupSpacing = 0;
    float m_layoutGroupPaddingStart = 0;
    float m_layoutGroupPaddingEnd = 0;
    Use<IAsyncResourceLoader> m_resourceLoader;

    ListRuler m_ruler;
    glm::vec2 m_templateSize{0};
    float m_gridEntrySize = 0;
    int m_maxNumGridEntriesVisible = 0;
    ListEntries m_entries;

private:
    void StartPopulating();
    Routine Populate();
    bool JoinScrollView();
    bool AddToPool();
    void CalculateGridEntrySize();
    void OnParentScrollRectValueChanged();
    bool HasKnownWindow() const;
    Routine Glide(float target);
    void EndGlide();
    float DefaultScrollPosition() const;

    int m_numBufferGridEntriesAtStart = 1;
    int m_numBufferGridEntriesAtEnd = 1;
    float m_parentScrollRectDefaultVerticalNormalizedPosition = 1;
    float m_parentScrollRectDefaultHorizontalNormalizedPosition = 0;

    Ref<ScrollView> m_parentScrollRect;  // null until the list is first filled
    int m_maxNumBufferGridEntries = 0;
    bool m_hasBeenPopulated = false;
    bool m_isAskedToFill = false;
    bool m_isVertical = true;
    bool m_followsScrolling = true;  // false while the list's screen is hidden
    bool m_movesForward = true;
    bool m_isScrollingToObject = false;
    float m_lastProgress = 0;
    glm::vec2 m_viewSize{0};  // the size of the window for which the entries were made
    Started m_populating;
    Started m_gliding;
};

}  // namespace gridlane
