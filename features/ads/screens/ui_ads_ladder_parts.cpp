/*
 * Puts a controller's decisions into the widgets of a ladder and passes presses on to the stored
 * callback. In SetController a widget hands itself to the controller, which answers through the
 * setters.
 */
#include "features/ads/screens/ui_ads_ladder_parts.h"

#include "engine/scene/scene_object.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(UIAdsLadderPart)
DESCRIBED(UIProgressiveAdsLadderHeader)
DESCRIBED(UIProgressiveAdsButton)

void UIAdsLadderPart::SetButtonInteractable(bool interactable) {
    m_button->SetInteractable(interactable);
    for (const Ref<SceneObject>& object : m_whileClaimable) {
        object->SetActive(interactable);
    }
}

void UIAdsLadderPart::SetColour(const Color& colour) {
    // Only the hue changes: a surface with an alpha of 0.4 still has 0.4 afterwards.
    for (const Ref<Graphic>& graphic : m_tinted) {
        graphic->SetColor(colour.WithAlpha(graphic->GetColor().a));
    }
}

void UIAdsLadderPart::OnButtonClick() {
    if (auto callback = m_buttonCallback) {  // a copy: the claim refreshes the screen, which replaces it
        callback();
    }
}

void UIProgressiveAdsLadderHeader::SetTimerPanelActive(bool isActive) {
    m_timerPanel->SetActive(isActive);
    m_hint->SetActive(!isActive);
}

void UIProgressiveAdsLadderHeader::SetTimerText(TimeSpan timeLeft) {
    std::string text;
    TimeUtils::BuildDynamicLocalisedTimeText(text, timeLeft);
    m_timerText->SetText(text);
}

void UIProgressiveAdsButton::SetController(IUIElementController<UIProgressiveAdsButton>& controller, int ladderIndex) {
    // Must be set before RefreshUI, in which the controller asks for LadderIndex to find the rung.
    // Players see numbers from 1, so index 0 reads "1".
    m_ladderIndex = ladderIndex;
    m_numberText->SetText(std::to_string(ladderIndex + 1));
    controller.RefreshUI(*this);
}

void UIProgressiveAdsButton::SetTitleTextAndColor(const std::string& text, const Color& colour) {
    m_titleText->SetText(text);
    m_titleText->SetColor(colour);
}

void UIProgressiveAdsButton::SetLayoutElementFlexibleWidth(float width) {
    // The height is read back and passed along because both are set as one value.
    m_layoutElement->SetFlexibleSize({width, m_layoutElement->FlexibleSize().y});
}

}  // namespace gridlane
