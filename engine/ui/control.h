// The base of everything that reacts to being touched, and its simplest kind, the button.
#pragma once

#include "engine/core/signal.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"

namespace engine {

NAMED_ENUM(ControlState, int, Normal, Highlighted, Pressed, Selected, Disabled)

/// The colours that a control's graphic is multiplied with, one for each state.
struct ControlColors {
    Color normal{1, 1, 1};
    Color highlighted{1, 1, 1};
    Color pressed{0.75f, 0.75f, 0.75f};
    Color selected{1, 1, 1};
    Color disabled{1, 1, 1, 0.4f};
    float multiplier = 1;
    float fadeSeconds = 0.1f;
    MEMBERS(ControlColors, normal, highlighted, pressed, selected, disabled, multiplier, fadeSeconds)
};

class Control : public Component,
                public IPointerEnter,
                public IPointerExit,
                public IPointerDown,
                public IPointerUp,
                public IPressLost {
    DESCRIBE(Control, Component, interactable, graphic, colors, sound)
public:
    /// Raised whenever the player has pressed a button or a toggle, after that control's own listeners. It carries the
    /// name of the sound that the control wants, empty for the usual one; the game plays it.
    static Signal<std::string>& AnyClicked();

    /// Whether the control itself is enabled, whatever the groups above say.
    bool IsInteractableSelf() const { return interactable; }
    void SetInteractable(bool isInteractable);
    /// Whether the control and all groups above it are enabled.
    bool IsInteractable() const;

    /// The graphic that changes its colour with the state: the one on the object itself unless another is named.
    Ref<Graphic> GetGraphic() const;
    const ControlColors& Colors() const { return colors; }
    void SetColors(const ControlColors& newColors);
    ControlState State() const;

    /// Shows the present state. Groups call it when they lock or unlock the control.
    void UpdateState(bool atOnce = false);

    void OnPointerEnter(PointerEvent& event) override;
    void OnPointerExit(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPressLost(PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    /// The base fades the graphic to the state's colour.
    virtual void ShowState(ControlState state, bool atOnce);
    void Click() const { AnyClicked().Raise(sound); }

private:
    bool interactable = true;
    OptionalRef<Graphic> graphic;
    ControlColors colors;
    std::string sound;
    bool m_isInside = false;
    bool m_isPressed = false;
    bool m_isFading = false;
    Color m_fadeFrom;
    Color m_fadeTo;
    double m_fadeStart = 0;
};

class Button : public Control, public IPointerClick {
    DESCRIBE(Button, Control, clicked)
public:
    Signal<> clicked;

    void OnPointerClick(PointerEvent& event) override;
};

}  // namespace engine
