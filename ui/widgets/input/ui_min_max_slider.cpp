/*
 * Lets the player choose a range with two handles on one track. A drag turns the pointer's place
 * into a value and hands it to SetValues, which limits and rounds it, moves the handles, writes
 * the texts and tells the listeners. OnBeginDrag decides once whether the drag belongs to the
 * slider or to a parent, and which handle moves; OnDrag and OnEndDrag follow that decision.
 */
#include "ui/widgets/input/ui_min_max_slider.h"

#include "engine/core/format.h"
#include "engine/ui/canvas.h"
#include "foundation/text/local_text.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMinMaxSlider)

std::string UIMinMaxSlider::MinMaxValues::ToString() const {
    return Format("Values(min:{0}, max:{1}) | Limits(min:{2}, max:{3})", minValue, maxValue, minLimit, maxLimit);
}

float UIMinMaxSlider::Snapped(float value) const {
    // By default halves go to the even neighbour: 2.5 becomes 2, and 3.5 becomes 4.
    return m_wholeNumbers ? std::nearbyint(value) : value;
}

// Changes neither the values nor what is shown; SetValues does both after calling it.
void UIMinMaxSlider::SetLimits(float minLimit, float maxLimit) {
    m_minLimit = Snapped(minLimit);
    m_maxLimit = Snapped(maxLimit);
}

void UIMinMaxSlider::SetValues(const MinMaxValues& values) {
    SetLimits(values.minLimit, values.maxLimit);
    // The limits are already rounded, so rounding after the comparison can't leave them. If they
    // are in the wrong order, the lower limit wins.
    auto inside = [&](float value) { return Snapped(std::max(std::min(value, m_maxLimit), m_minLimit)); };
    m_minValue = inside(values.minValue);
    m_maxValue = inside(values.maxValue);
    RefreshSliders();
    UpdateText();
    // Raised at every call, even if the values are the same as before.
    onValueChanged.Raise(m_minValue, m_maxValue);
}

// ---- Showing the values

float UIMinMaxSlider::GetPercentage(float value) const {
    // For limits of 10 and 50, a value of 20 gives 0.25. An empty range puts both handles at the
    // left end.
    return m_maxLimit > m_minLimit ? (value - m_minLimit) / (m_maxLimit - m_minLimit) : 0;
}

void UIMinMaxSlider::RefreshSliders() const {
    float min = GetPercentage(m_minValue);
    float max = GetPercentage(m_maxValue);
    m_minHandle->SetAnchors({min, 0.5f}, {min, 0.5f});
    m_maxHandle->SetAnchors({max, 0.5f}, {max, 0.5f});
    if (m_middleGraphic) {
        // SetValues doesn't put the two values in order, so this keeps the bar's width from
        // becoming negative.
        m_middleGraphic->SetAnchors({min, 0}, {std::max(min, max), 1});
    }
}

void UIMinMaxSlider::UpdateText() const {
    auto show = [this](const Ref<Label>& label, float value) {
        UIUtils::SetText(label, LocalText::Number(RoundToInt(value), m_showsYears ? "D" : ""));
    };
    show(m_minText, m_minValue);
    show(m_maxText, m_maxValue);
    // Five labels have four gaps: from 0 to 100 they show 0, 25, 50, 75 and 100. The minimum of 1
    // avoids a division by zero for a single label, which shows the lower limit.
    float steps = std::max(static_cast<float>(m_referenceKeyLabels.size()) - 1, 1.f);
    float step = 0;
    for (const Ref<Label>& label : m_referenceKeyLabels) {
        show(label, m_minLimit + (m_maxLimit - m_minLimit) / steps * step++);
    }
}

// ---- Dragging

float UIMinMaxSlider::ValueAt(glm::vec2 screenPosition) const {
    const RectTransform& track = m_sliderBounds ? *m_sliderBounds : *Owner().GetRect();
    const Rect& way = track.GetRect();
    float share = way.size.x > 0 ? (Canvas::ScreenToLocal(screenPosition, track).x - way.min.x) / way.size.x : 0;
    // A pointer beyond the end of the track counts as being at that end.
    return std::lerp(m_minLimit, m_maxLimit, std::clamp(share, 0.f, 1.f));
}

UIMinMaxSlider::DragState UIMinMaxSlider::ChooseHandle(const PointerEvent& event) const {
    if (m_minValue == m_maxValue) {
        // If both handles are at the same place, the direction of the drag decides which one moves. At a limit it is
        // the one that can.
        float sideways = event.position.x - event.pressPosition.x;
        bool takesMin = sideways < 0 ? m_minValue > m_minLimit : m_maxValue == m_maxLimit;
        return takesMin ? DragState::MIN : DragState::MAX;
    }
    auto pressedAt = [&](const RectTransform& handle) { return Canvas::ScreenToLocal(event.pressPosition, handle).x; };
    float fromMin = pressedAt(*m_minHandle);
    float fromMax = pressedAt(*m_maxHandle);
    // Only the inner edge is tested, so a press on the track outside the handles takes the nearer
    // one.
    bool isOnMin = fromMin < m_minHandle->GetRect().Max().x;
    bool isOnMax = fromMax > m_maxHandle->GetRect().min.x;
    if (isOnMin && isOnMax) {  // the handles of a narrow range overlap
        return std::abs(fromMin) < std::abs(fromMax) ? DragState::MIN : DragState::MAX;
    }
    // A press between the handles moves the one that was chosen last.
    return isOnMin ? DragState::MIN : isOnMax ? DragState::MAX : m_dragState;
}

void UIMinMaxSlider::BringToFront(DragState handle) const {
    SceneObject& object = (handle == DragState::MIN ? m_minHandle : m_maxHandle)->Owner();
    object.SetSiblingIndex(static_cast<int>(object.Parent()->Children().size()));
}

void UIMinMaxSlider::OnBeginDrag(PointerEvent& event) {
    glm::vec2 moved = event.position - event.pressPosition;
    // A drag that is mainly vertical goes to the parents, for example to a list that scrolls. This
    // holds until the drag ends, so that they get its beginning, middle and end.
    m_passDragEvents = std::abs(moved.x) < std::abs(moved.y);
    if (m_passDragEvents) {
        PointerInput::SendUp(Owner().Parent(), &IBeginDrag::OnBeginDrag, event);
    } else {
        m_dragState = ChooseHandle(event);
        BringToFront(m_dragState);
    }
}

void UIMinMaxSlider::OnDrag(PointerEvent& event) {
    if (m_passDragEvents) {
        PointerInput::SendUp(Owner().Parent(), &IDrag::OnDrag, event);
    } else if (m_dragState == DragState::MIN) {
        // The other value is the bound, so the handles can meet but not cross.
        SetValues(std::min(ValueAt(event.position), m_maxValue), m_maxValue);
    } else {
        SetValues(m_minValue, std::max(ValueAt(event.position), m_minValue));
    }
}

void UIMinMaxSlider::OnEndDrag(PointerEvent& event) {
    if (m_passDragEvents) {
        PointerInput::SendUp(Owner().Parent(), &IEndDrag::OnEndDrag, event);
    } else if (m_maxValue == m_minLimit || m_minValue == m_maxLimit) {
        // With both handles at the lower limit only the upper one can move, so it must be on top
        // for the next touch. At the upper limit it is the other way round.
        BringToFront(m_maxValue == m_minLimit ? DragState::MAX : DragState::MIN);
    }
    onDragEnded.Raise(m_minValue, m_maxValue);
}

}  // namespace gridlane
