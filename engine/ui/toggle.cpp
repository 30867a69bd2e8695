/*
 * Keeps switches and their groups in step. An enabled toggle stands in its group's list, and the
 * group switches off the others there when it goes on. Clicks and setters all pass through Change,
 * which ignores a state that is already set.
 */
#include "engine/ui/toggle.h"

#include <algorithm>

namespace engine {

DESCRIBED(Toggle)
DESCRIBED(ToggleGroup)

void Toggle::OnEnabled() {
    Control::OnEnabled();
    // Joins the list again after OnDisabled has left it; a toggle that comes back while on
    // switches the others off.
    SetGroup(group);
    ShowMark();
}

void Toggle::OnDisabled() {
    Control::OnDisabled();
    if (group) {
        std::erase(group->m_toggles, this);
    }
}

void Toggle::SetGroup(Ref<ToggleGroup> newGroup) {
    if (group) {
        std::erase(group->m_toggles, this);
    }
    group = newGroup.Get();
    if (group && IsActiveAndEnabled()) {
        group->m_toggles.emplace_back(this);
        if (isOn) {
            group->SwitchOthersOff(*this, true);
        }
    }
}

void Toggle::Change(bool on, bool tell) {
    if (on == isOn) {
        return;
    }
    isOn = on;
    if (on && group && IsActiveAndEnabled()) {
        group->SwitchOthersOff(*this, tell);
    }
    ShowMark();
    if (tell) {
        changed.Raise(isOn);
    }
}

void Toggle::ShowMark() {
    if (mark) {
        mark->Owner().SetActive(isOn);
    }
}

void Toggle::OnPointerClick(PointerEvent&) {
    bool mustStay = isOn && group && !group->allowsNone;
    if (IsInteractable() && !mustStay) {
        SetOn(!isOn);
        Click();
    }
}

Ref<Toggle> ToggleGroup::Active() const {
    auto on = std::ranges::find_if(m_toggles, [](const Ref<Toggle>& toggle) { return toggle && toggle->IsOn(); });
    return on == m_toggles.end() ? nullptr : *on;
}

void ToggleGroup::SwitchOthersOff(const Toggle& on, bool tell) {
    // Loops over a copy, since listeners of a toggle that goes off may enable or disable others
    // and so alter m_toggles.
    for (const Ref<Toggle>& toggle : std::vector(m_toggles)) {
        if (toggle && toggle != &on) {
            toggle->Change(false, tell);
        }
    }
}

}  // namespace engine
