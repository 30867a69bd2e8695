/*
 * Copies a sprite or a colour to another image. The toggle picks by its state; the click
 * components take what the source image has at that moment.
 */
#include "spare/ui/swaps.h"

namespace gridlane {

DESCRIBED(UIGenericSpriteSwapToggle)
DESCRIBED(SwapColour)
DESCRIBED(SwapSprite)

void UIGenericSpriteSwapToggle::OnToggleState(bool isOn) {
    m_backgroundImage->SetSprite(isOn ? m_toggleOnSprite : m_toggleOffSprite);
}

void SwapColour::OnPointerClick(PointerEvent&) {
    m_puckColour->SetColor(m_thisColour->GetColor());
}

void SwapSprite::OnPointerClick(PointerEvent&) {
    m_puckSprite->SetSprite(m_thisSprite->GetSprite());
}

}  // namespace gridlane
