/*
 * Lets a click through only if its press began at least 0.4 seconds after the button was enabled
 * or changed its meaning.
 */
#include "engine/ui/careful_button.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"

namespace engine {

DESCRIBED(CarefulButton)

void CarefulButton::NoteNewMeaning(const SceneObject& object) {
    for (const Ref<CarefulButton>& button : object.FindAllBelow<CarefulButton>(Inactive::Include)) {
        button->BeginAnew();
    }
}

bool CarefulButton::TakesTaps() const {
    constexpr double kDoubleTap = 0.4;  // seconds
    return Clock::UnscaledTime() >= m_since + kDoubleTap;
}

void CarefulButton::BeginAnew() {
    m_since = Clock::UnscaledTime();
    m_isMeant = false;
}

void CarefulButton::OnEnabled() {
    Button::OnEnabled();
    BeginAnew();
}

void CarefulButton::OnPointerDown(PointerEvent& event) {
    Button::OnPointerDown(event);
    // Decided at the press, not the release: a press at 0.3 seconds doesn't count, however long it
    // is held.
    m_isMeant = TakesTaps();
}

void CarefulButton::OnPointerClick(PointerEvent& event) {
    if (m_isMeant) {
        Button::OnPointerClick(event);
    }
}

}  // namespace engine
