// A scroll bar for jumping a long way in a list.
#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/lists/i_grid_scroller.h"

namespace gridlane {

/// While the player drags it, the list doesn't move, and a bubble shows where the list would jump to. When the player
/// lets go, it jumps there. At other times the handle shows the list's position. The bar is hidden if the whole list is
/// visible. Its value is 0 at the first item and 1 at the last. Put it beside a Scrollbar, as in the template
/// QuickScrollBar:
///
///     "Quick": {"template": "QuickScrollBar", "RQGridScroller": {"m_gridScrollerRectTransform": "../List"}}
class QuickGridScroller : public Component, public IPointerUp {
    DESCRIBE(QuickGridScroller, Component, m_gridScrollerRectTransform, m_targetScroll, m_valueDisplay, m_valueText)
public:
    /// The callback gets the index of the item to which the list has jumped.
    void SetUponSkipToIndexCallback(std::function<void(int)> callback) { m_skipToIndexCallback = std::move(callback); }
    void OnPointerUp(PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDisabled() override;

    virtual int AdjustIndexOnScroll(int index) const { return index; }
    /// Fills the bubble. By default it shows the number of the item.
    virtual void HandleOnScrollDataObject(int index);
    /// Returns the first item that is shown together with the given one.
    virtual int GetIndividualGridDisplayIndex(int index) const { return index; }
    /// Called when the player lets go of the handle.
    virtual void OnReleased(float value) { SkipToTheRightPlace(value); }

    GridItems DataSources() const { return m_grid ? m_grid->GridDataSource() : GridItems(); }
    int IndexAt(float value) const;
    /// Jumps to that position. Does nothing during another jump.
    void SkipToTheRightPlace(float target);
    void TellIndex(int index) const;

    Ref<Label> m_valueText;

private:
    void OnValueChanged(float value);
    Routine ExecuteSkip(float target);
    /// Converts between the value of this bar and that of the list's own bar, which is 0 at the end of a vertical list.
    float Converted(float value) const;
    bool CanScroll() const;

    OptionalRef<RectTransform> m_gridScrollerRectTransform;  // the list is on this object or below it
    OptionalRef<Scrollbar> m_targetScroll;                   // if not set, the list's own bar
    Ref<CanvasGroup> m_valueDisplay;

    Ref<IGridScroller> m_grid;
    Ref<Scrollbar> m_scrollbar;
    bool m_isPointerHeld = false;
    Started m_skipping;
    std::function<void(int)> m_skipToIndexCallback;
};

/// For the rungs of a ladder. It only reports which rung was chosen, and the screen does the scrolling.
class ChallengeRungQuickScroller : public QuickGridScroller {
    DESCRIBE(ChallengeRungQuickScroller, QuickGridScroller)
protected:
    void OnReleased(float value) override { TellIndex(IndexAt(value)); }
};

}  // namespace gridlane
