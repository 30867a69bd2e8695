// The base of everything that reacts to being touched, and its simplest kind, the button.
#pragma once

#include "engine/core/listeners.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"

namespace engine {

NAMED_ENUM(ControlState, int, Normal, Highlighted, Pressed, Selected, Disabled)

/// The colours that a control's graphic is multiplied with.
struct ControlColors {
    Color normal{1, 1, 1};
    Color highlighted{1, 1, 1};
    Color pressed{0.78f, 0.78f, 0.78f};
    Color selected{1, 1, 1};
    Color disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float multiplier = 1;
    float fadeSeconds = 0.1f;
    MEMBERS(ControlColors, normal, highlighted, pressed, selected, disabled, multiplier, fadeSeconds)
};

class Control : public Component, public IPointerEnter, public IPointerExit, public IPointerDown, public IPointerUp {
    DESCRIBE(Control, Component, interactable, graphic, colors)
public:
    /// Its own flag, without the groups above.
    bool IsInteractableSelf() const { return interactable; }
    void SetInteractable(bool isInteractable);
    /// Its own flag and those of all groups above.
    bool IsInteractable() const;

    /// What changes its colour with the state; none: the graphic on the object itself.
    Ref<Graphic> GetGraphic() const { return graphic; }
    void SetGraphic(Ref<Graphic> newGraphic);
    const ControlColors& Colors() const { return colors; }
    void SetColors(const ControlColors& newColors);
    ControlState State() const;

    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    /// Shows the state. The base fades the graphic to the state's colour.
    virtual void ShowState(ControlState state, bool atOnce);

private:
    bool interactable = true;
    OptionalRef<Graphic> graphic;
    ControlColors colors;
    bool m_isInside = false;
    bool m_isPressed = false;
    ControlState m_shown = ControlState::Normal;
};

class Button : public Control, public IPointerClick {
    DESCRIBE(Button, Control, clicked, Click)
public:
    Listeners<> clicked;

    /// As if it were touched, when it is interactable.
    void Click();
    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
