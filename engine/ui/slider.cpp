/*
 * Turns the pointer's place into a value, and the value into a handle's place. Follow measures a
 * share of the way and passes it to HandleMoved, which leads to Change; there NearestAllowed
 * limits the value, ShowValue draws it and the listeners are told. Drawing sets anchors through
 * Stretch, so places are shares of the parent and not lengths.
 */
#include "engine/ui/slider.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"

namespace engine {

DESCRIBED(Slide)
DESCRIBED(Slider)
DESCRIBED(Scrollbar)

void Slide::OnEnabled() {
    Control::OnEnabled();
    ShowValue();
}

void Slide::SetDirection(SlideDirection newDirection) {
    direction = newDirection;
    ShowValue();
}

void Slide::SetHandle(Ref<RectTransform> newHandle) {
    handle = newHandle.Get();
    ShowValue();
}

void Slide::Change(float newValue, bool tell) {
    newValue = NearestAllowed(newValue);
    // A path without length can make the share in Follow NaN, which passes through std::clamp and
    // must not be stored.
    if (newValue == value || std::isnan(newValue)) {
        return;
    }
    value = newValue;
    ShowValue();
    if (tell) {
        changed.Raise(value);
    }
}

void Slide::Stretch(const OptionalRef<RectTransform>& rect, float from, float to) const {
    if (!rect) {
        return;
    }
    glm::vec2 min = rect->AnchorMin();
    glm::vec2 max = rect->AnchorMax();
    // A reversed direction mirrors the span: 0.2 to 0.5 becomes 0.5 to 0.8. The other axis keeps
    // its anchors.
    min[Axis()] = IsReversed() ? 1 - to : from;
    max[Axis()] = IsReversed() ? 1 - from : to;
    rect->SetAnchors(min, max);
}

void Slide::OnDragPrepared(PointerEvent& event) {
    // Taken by its body, the handle keeps its offset to the pointer and doesn't jump. Otherwise
    // its centre goes to the pointer.
    m_grip = {0, 0};
    if (handle) {
        glm::vec2 place = Canvas::ScreenToLocal(event.position, *handle);
        if (handle->GetRect().Contains(place)) {
            m_grip = place - handle->GetRect().Center();
        }
    }
    Follow(event);
}

void Slide::OnDrag(PointerEvent& event) {
    Follow(event);
}

void Slide::Follow(const PointerEvent& event) {
    Ref<SceneObject> path = handle ? handle->Owner().Parent() : Ref<SceneObject>(Owner());
    if (!IsInteractable() || !path || !path->GetRect()) {
        return;
    }
    Rect rect = path->GetRect()->GetRect();
    // A slider's handle only moves, so its length doesn't count. A scroll bar's handle has a length along the way.
    float length = handle ? (handle->AnchorMax() - handle->AnchorMin())[Axis()] * rect.size[Axis()] : 0;
    glm::vec2 center = Canvas::ScreenToLocal(event.position, *path->GetRect()) - m_grip;
    float share = (center[Axis()] - length / 2 - rect.min[Axis()]) / rect.size[Axis()];
    // Reversed, the lower end is the handle's other edge. A handle covering 0.2 to 0.4 of the path
    // gives 1 - 0.2 - 0.2 = 0.6.
    HandleMoved(IsReversed() ? 1 - share - length / rect.size[Axis()] : share);
}

void Slider::SetRange(float min, float max) {
    minValue = min;
    maxValue = max;
    Change(value, true);
    // Needed even if the value stays: 5 is half of 0 to 10, but a quarter of 0 to 20.
    ShowValue();
}

void Slider::SetWholeNumbers(bool only) {
    wholeNumbers = only;
    Change(value, true);
}

float Slider::NearestAllowed(float wanted) const {
    // std::clamp needs its bounds in order; if maxValue is the smaller, the result is minValue.
    float inRange = std::clamp(wanted, minValue, std::max(minValue, maxValue));
    return wholeNumbers ? std::nearbyint(inRange) : inRange;
}

void Slider::ShowValue() {
    Stretch(fill, 0, NormalizedValue());
    Stretch(handle, NormalizedValue(), NormalizedValue());
}

void Scrollbar::SetSize(float share) {
    size = std::clamp(share, 0.f, 1.f);
    ShowValue();
}

void Scrollbar::SetSteps(int count) {
    steps = count;
    Change(value, true);
}

float Scrollbar::NearestAllowed(float wanted) const {
    float inRange = std::clamp(wanted, 0.f, 1.f);
    auto gaps = static_cast<float>(steps - 1);
    // Five steps have four gaps, so 0.6 becomes 2.4, then 2, then 0.5. A single step would mean
    // dividing by zero.
    return steps > 1 ? std::nearbyint(inRange * gaps) / gaps : inRange;
}

void Scrollbar::ShowValue() {
    // The handle travels only the part it doesn't cover: value 0.5 with size 0.2 spans 0.4 to 0.6.
    // HandleMoved does the reverse.
    Stretch(handle, value * (1 - size), value * (1 - size) + size);
    if (hiddenWhenFull) {
        hiddenWhenFull->SetAlpha(size < 1 ? 1 : 0);
        hiddenWhenFull->SetBlocksPointer(size < 1);
    }
}

}  // namespace engine
