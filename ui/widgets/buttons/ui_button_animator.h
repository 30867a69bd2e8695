// Animates a button while it is pressed.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "ui/widgets/buttons/dimmer.h"

namespace gridlane {

/// Put it beside a Button whose own tint for the pressed state is white. The button shrinks to 90 %, settles at 95 %,
/// gets darker and loses its shadow. It springs back when it is released. However short the tap is, the whole press is
/// shown first.
class UIButtonAnimator : public Component,
                         public IPointerDown,
                         public IPointerUp,
                         public IPointerClick,
                         public IPointerExit,
                         public IPressLost {
    DESCRIBE(UIButtonAnimator, Component, m_scaleRoot, m_buttonImage, m_buttonRawImage, m_buttonDropShadow,
             m_waitForOnClick)
public:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnPointerExit(PointerEvent&) override { Release(); }
    void OnPressLost(PointerEvent&) override { Release(); }

protected:
    void OnDisabled() override;

private:
    bool IsInteractable() const;
    Routine Press(double delay);
    void Release();
    void Show(float seconds);
    void Dim(float share);
    void Rest();
    void SetPivot(glm::vec2 pivot) const;

    bool m_scaleRoot = true;
    OptionalRef<Image> m_buttonImage;
    OptionalRef<RawImage> m_buttonRawImage;
    OptionalRef<Image> m_buttonDropShadow;
    bool m_waitForOnClick = false;  // for lists: only a click or a long touch starts the animation

    Started m_press;
    bool m_isAtRest = true;
    bool m_isHeld = false;
    glm::vec3 m_originalRootScale{1};
    glm::vec2 m_originalPivot{0.5f};
    Dimmer m_image;
    Dimmer m_rawImage;
    Dimmer m_shadow;
};

}  // namespace gridlane
