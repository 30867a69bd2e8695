/*
 * Reduces pointer events, the control's own switch and the groups above to one state, and fades a
 * graphic's tint to that state's colour. The event handlers only set flags and call UpdateState;
 * State ranks the flags, ShowState sets the target and OnLateFrame carries out the fade.
 */
#include "engine/ui/control.h"

#include <algorithm>

#include "engine/program/clock.h"
#include "engine/ui/canvas_group.h"

namespace engine {

DESCRIBED(Control)
DESCRIBED(Button)

Signal<std::string>& Control::AnyClicked() {
    static auto* clicked = new Signal<std::string>;
    return *clicked;
}

void Control::SetInteractable(bool isInteractable) {
    if (isInteractable != interactable) {
        interactable = isInteractable;
        UpdateState();
    }
}

bool Control::IsInteractable() const {
    return interactable && CanvasGroup::On(Owner()).isInteractable;
}

Ref<Graphic> Control::GetGraphic() const {
    return graphic ? Ref<Graphic>(graphic) : Owner().Find<Graphic>();
}

void Control::SetColors(const ControlColors& newColors) {
    colors = newColors;
    UpdateState(true);
}

ControlState Control::State() const {
    // The order is the ranking: a locked control looks disabled even while pressed, and a pressed
    // one doesn't look highlighted though the pointer is inside.
    return !IsInteractable()                      ? ControlState::Disabled
           : m_isPressed                          ? ControlState::Pressed
           : m_isInside                           ? ControlState::Highlighted
           : PointerInput::Selected() == &Owner() ? ControlState::Selected
                                                  : ControlState::Normal;
}

void Control::UpdateState(bool atOnce) {
    if (IsActiveAndEnabled()) {
        ShowState(State(), atOnce);
    }
}

void Control::ShowState(ControlState state, bool atOnce) {
    // Indexed by the state's number, so the order must match that of ControlState.
    const Color* shown[] = {&colors.normal, &colors.highlighted, &colors.pressed, &colors.selected, &colors.disabled};
    const Color& color = *shown[static_cast<int>(state)];
    float m = colors.multiplier;
    m_fadeTo = Color(color.r * m, color.g * m, color.b * m, color.a);
    Ref<Graphic> tinted = GetGraphic();
    if (!tinted) {
        return;
    }
    // The pressed state shows at once, without a fade: a touch is answered within one frame.
    m_isFading = !atOnce && state != ControlState::Pressed && colors.fadeSeconds > 0 && tinted->Tint() != m_fadeTo;
    // Starting from the present tint lets a change in the middle of a fade go on without a jump.
    m_fadeFrom = tinted->Tint();
    m_fadeStart = Clock::UnscaledTime();
    if (!m_isFading) {
        tinted->SetTint(m_fadeTo);
    }
}

void Control::OnLateFrame() {
    if (!m_isFading) {
        return;
    }
    // With a fade of 0.1 seconds, the share after 0.04 is 0.4. The limit of 1 makes the last step
    // land on the target exactly.
    float share = std::min(static_cast<float>(Clock::UnscaledTime() - m_fadeStart) / colors.fadeSeconds, 1.f);
    m_isFading = share < 1;
    if (Ref<Graphic> tinted = GetGraphic()) {
        tinted->SetTint(Mix(m_fadeFrom, m_fadeTo, share));
    }
}

void Control::OnEnabled() {
    UpdateState(true);
}

void Control::OnDisabled() {
    // Cleared so that an old press or hover doesn't show when the control is enabled again.
    m_isInside = m_isPressed = m_isFading = false;
    if (Ref<Graphic> tinted = GetGraphic()) {
        tinted->SetTint(Color());
    }
}

void Control::OnPointerEnter(PointerEvent&) {
    m_isInside = true;
    UpdateState();
}
void Control::OnPointerExit(PointerEvent&) {
    m_isInside = false;
    UpdateState();
}
void Control::OnPointerDown(PointerEvent&) {
    m_isPressed = true;
    UpdateState();
}
void Control::OnPointerUp(PointerEvent&) {
    m_isPressed = false;
    UpdateState();
}
void Control::OnPressLost(PointerEvent&) {
    m_isPressed = false;
    UpdateState();
}

void Button::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) {
        clicked.Raise();
        Click();
    }
}

}  // namespace engine
