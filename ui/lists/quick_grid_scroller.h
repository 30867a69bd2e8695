// A scroll bar for jumping far in a long list.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/lists/i_grid_scroller.h"

namespace gridlane {

/// While it is dragged the list stands still and a bubble tells where it would land; let go, the list jumps there. At
/// other times its handle shows where the list stands, and it is hidden while the list fits its window. Its value runs
/// from 0 at the first item to 1 at the last. It stands beside a Scrollbar, as in the template QuickScrollBar:
///
///     "Quick": {"template": "QuickScrollBar", "RQGridScroller": {"m_gridScrollerRectTransform": "../List"}}
class QuickGridScroller : public Component, public IPointerUp {
    DESCRIBE(QuickGridScroller, Component, m_gridScrollerRectTransform, m_targetScroll, m_valueDisplay, m_valueText)
public:
    /// Hears the index that a jump has led to.
    void SetUponSkipToIndexCallback(std::function<void(int)> callback) { m_skipToIndexCallback = std::move(callback); }
    void OnPointerUp(PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    virtual int AdjustIndexOnScroll(int index) const { return index; }
    /// Fills the bubble; with the item's number, unless a subclass knows better.
    virtual void HandleOnScrollDataObject(int index);
    /// From the item that is jumped to, to the first one that is shown with it.
    virtual int GetIndividualGridDisplayIndex(int index) const { return index; }
    /// The handle was let go at that value.
    virtual void OnReleased(float value) { SkipToTheRightPlace(value); }

    GridItems DataSources() const { return m_grid ? m_grid->GridDataSource() : GridItems(); }
    int IndexAt(float value) const;
    /// Nothing happens while another jump is under way.
    void SkipToTheRightPlace(float target);
    void TellIndex(int index) const;

    Ref<Label> m_valueText;

private:
    void OnValueChanged(float value);
    Routine ExecuteSkip(float target);
    /// Between its own value and that of the list's bar, which for a list down has its 0 at the end.
    float Converted(float value) const;
    bool CanScroll() const;

    OptionalRef<RectTransform> m_gridScrollerRectTransform;  // the list lies on it or below it
    OptionalRef<Scrollbar> m_targetScroll;                   // the list's own bar, unless another is named
    Ref<CanvasGroup> m_valueDisplay;

    Ref<IGridScroller> m_grid;
    Ref<Scrollbar> m_scrollbar;
    bool m_isPointerHeld = false;
    Started m_skipping;
    std::function<void(int)> m_skipToIndexCallback;
};

/// Over the rungs of a ladder. It only tells which rung was chosen: the screen scrolls there itself.
class ChallengeRungQuickScroller : public QuickGridScroller {
    DESCRIBE(ChallengeRungQuickScroller, QuickGridScroller)
protected:
    void OnReleased(float value) override { TellIndex(IndexAt(value)); }
};

}  // namespace gridlane
