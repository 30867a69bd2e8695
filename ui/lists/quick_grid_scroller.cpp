/*
 * Links its own scrollbar to that of a list. In quiet frames the handle copies the list's
 * position. A change of value starts a drag that only updates the bubble, and the release passes
 * the value to OnReleased, which by default moves the list one frame later and then reports the
 * index.
 */
#include "ui/lists/quick_grid_scroller.h"

#include "engine/core/format.h"
#include "engine/ui/scroll_view.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(QuickGridScroller)
DESCRIBED(ChallengeRungQuickScroller)

void QuickGridScroller::OnCreated() {
    m_scrollbar = Owner().Find<Scrollbar>();
    m_scrollbar->changed.Add(this, &QuickGridScroller::OnValueChanged);
    m_valueDisplay->SetAlpha(0);
    if (m_gridScrollerRectTransform) {
        m_grid = m_gridScrollerRectTransform->Owner().FindBelow<IGridScroller>(Inactive::Include);
    }
    if (m_grid && !m_targetScroll) {
        Ref<ScrollView> view = m_grid->ScrollerRectTransform().Owner().FindAbove<ScrollView>(Inactive::Include);
        m_targetScroll = (view->IsVertical() ? view->VerticalBar() : view->HorizontalBar()).Get();
    }
}

bool QuickGridScroller::CanScroll() const {
    // The size is the visible share of the list, so a value close to 1 means that there is nowhere
    // to jump.
    return m_targetScroll && m_targetScroll->Size() < 0.99f && DataSources().Count() > 0;
}

float QuickGridScroller::Converted(float value) const {
    // The conversion is its own inverse, 0.25 to 0.75 and back, so it serves both reading and
    // writing the list's bar.
    return m_targetScroll->Direction() == SlideDirection::BottomToTop ? 1 - value : value;
}

void QuickGridScroller::OnLateFrame() {
    // During a drag or a pending jump the list is still at its old place, and copying that would
    // pull the handle back.
    if (!m_targetScroll || m_isPointerHeld || m_skipping.IsRunning()) {
        return;
    }
    // A change event here would reach OnValueChanged and be taken for a drag.
    m_scrollbar->SetValueSilently(Converted(m_targetScroll->Value()));
    if (m_scrollbar->Size() != m_targetScroll->Size()) {
        m_scrollbar->SetSize(m_targetScroll->Size());
    }
}

int QuickGridScroller::IndexAt(float value) const {
    // Five items have indexes 0 to 4, so 0.3 gives 1.2 and thus index 1. An empty list gives 0.
    return RoundToInt(std::clamp(value, 0.f, 1.f) * static_cast<float>(std::max(DataSources().Count() - 1, 0)));
}

void QuickGridScroller::OnValueChanged(float value) {
    if (CanScroll()) {
        // The first change of value marks the start of a drag, so a press that changes nothing
        // causes no jump on release.
        m_isPointerHeld = true;
        m_valueDisplay->SetAlpha(1);
        HandleOnScrollDataObject(AdjustIndexOnScroll(IndexAt(value)));
    }
}

void QuickGridScroller::HandleOnScrollDataObject(int index) {
    UIUtils::SetText(m_valueText, index + 1);
}

void QuickGridScroller::OnPointerUp(PointerEvent&) {
    if (std::exchange(m_isPointerHeld, false)) {
        m_valueDisplay->SetAlpha(0);
        OnReleased(m_scrollbar->Value());
    }
}

void QuickGridScroller::OnDisabled() {
    // A drag that is cut off ends without a jump. If the flag stayed set, the handle would no
    // longer follow the list.
    m_isPointerHeld = false;
    if (m_valueDisplay) {
        m_valueDisplay->SetAlpha(0);
    }
}

void QuickGridScroller::SkipToTheRightPlace(float target) {
    if (!m_skipping.IsRunning() && m_targetScroll && IsActiveAndEnabled()) {
        m_skipping = StartRoutine(ExecuteSkip(target));
    }
}

Routine QuickGridScroller::ExecuteSkip(float target) {
    // The index is worked out before the wait, from the data at the time of release. It is
    // reported only after the list's bar has been set.
    int index = GetIndividualGridDisplayIndex(IndexAt(target));
    AWAIT(NextFrame);
    m_targetScroll->SetValue(Converted(target));
    TellIndex(index);
}

void QuickGridScroller::TellIndex(int index) const {
    if (m_skipToIndexCallback) {
        m_skipToIndexCallback(index);
    }
}

}  // namespace gridlane
