// Images that change when something is touched.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// One picture for each state of a toggle, which the layout binds to OnToggleState.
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

/// When touched, gives the puck this one's colour.
class SwapColour : public Component, public IPointerClick {
    DESCRIBE(SwapColour, Component, m_puckColour, m_thisColour)
public:
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Image> m_puckColour;
    Ref<Image> m_thisColour;
};

/// When touched, gives the puck this one's picture.
class SwapSprite : public Component, public IPointerClick {
    DESCRIBE(SwapSprite, Component, m_puckSprite, m_thisSprite)
public:
    void OnPointerClick(PointerEvent& event) override;

private:
    Ref<Image> m_puckSprite;
    Ref<Image> m_thisSprite;
};

}  // namespace gridlane
