// Images that change when the player touches something.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Has a picture for each state of a toggle. The layout must bind it to OnToggleState.
class UIGenericSpriteSwapToggle : public UIElement {
    DESCRIBE(UIGenericSpriteSwapToggle, UIElement, m_toggleOnSprite, m_toggleOffSprite, m_backgroundImage,
             OnToggleState)
public:
    void OnToggleState(bool isOn);

private:
    std::shared_ptr<Sprite> m_toggleOnSprite;
    std::shared_ptr<Sprite> m_toggleOffSprite;
    Ref<Image> m_backgroundImage;
};

/// When it is touched, the puck gets its colour.
class SwapColour : public Component, public IPointerClick {
    DESCRIBE(SwapColour, Component, m_puckColour, m_thisColour)
public:
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Image> m_puckColour;
    Ref<Image> m_thisColour;
};

/// When it is touched, the puck gets its picture.
class SwapSprite : public Component, public IPointerClick {
    DESCRIBE(SwapSprite, Component, m_puckSprite, m_thisSprite)
public:
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Image> m_puckSprite;
    Ref<Image> m_thisSprite;
};

}  // namespace gridlane
