// Switches that are on or off.
#pragma once

#include <string>

#include "engine/ui/control.h"

namespace engine {

class ToggleGroup;

class Toggle : public Control, public IPointerClick {
    DESCRIBE(Toggle, Control, isOn, mark, group, changed)
public:
    Signal<bool> changed;

    bool IsOn() const { return isOn; }
    /// Switches it on or off, and tells the listeners when this changes the state.
    void SetOn(bool on) { Change(on, true); }
    void SetOnSilently(bool on) { Change(on, false); }
    void SetGroup(Ref<ToggleGroup> newGroup);

    void OnPointerClick(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ToggleGroup;
    void Change(bool on, bool tell);
    void ShowMark();

    bool isOn = false;
    OptionalRef<Graphic> mark;  // is shown while the toggle is on
    OptionalRef<ToggleGroup> group;
};

/// At most one toggle of a group is on.
class ToggleGroup : public Component {
    DESCRIBE(ToggleGroup, Component, allowsNone)
public:
    bool allowsNone = false;  // whether the toggle that is on can be switched off by touching it

    Ref<Toggle> Active() const;

private:
    friend class Toggle;
    void SwitchOthersOff(const Toggle& on, bool tell);
    std::vector<Ref<Toggle>> m_toggles;
};

}  // namespace engine
