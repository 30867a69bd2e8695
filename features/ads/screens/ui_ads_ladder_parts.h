// The widgets of a ladder of rewards: a header, and a button for each rung.
#pragma once

#include <functional>

#include "engine/core/date_time.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// What both have in common: a press claims the ladder's next rung, and they have the colour of the ladder's reward.
class UIAdsLadderPart : public UIElement {
    DESCRIBE(UIAdsLadderPart, UIElement, m_button, m_whileClaimable, m_tinted, OnButtonClick)
public:
    void SetOnClickCallback(std::function<void()> callback) { m_buttonCallback = std::move(callback); }
    void SetButtonInteractable(bool interactable);
    /// Colours all surfaces, each of which keeps its opacity.
    void SetColour(const Color& colour);
    void OnButtonClick();

private:
    Ref<Button> m_button;
    std::vector<Ref<SceneObject>> m_whileClaimable;
    std::vector<Ref<Graphic>> m_tinted;
    std::function<void()> m_buttonCallback;
};

class UIProgressiveAdsLadderHeader : public UIAdsLadderPart {
    DESCRIBE(UIProgressiveAdsLadderHeader, UIAdsLadderPart, m_freeStuffTitle, m_noCarsWarningPanel, m_timerPanel,
             m_timerText, m_hint)
public:
    void SetController(IUIElementController<UIProgressiveAdsLadderHeader>& controller) { controller.RefreshUI(*this); }
    void SetFreeStuffText(const std::string& text) { m_freeStuffTitle->SetText(text); }
    void SetNoCarsWarningPanelActive(bool isActive) { m_noCarsWarningPanel->SetActive(isActive); }
    /// While the timer doesn't run, a hint is shown in its place.
    void SetTimerPanelActive(bool isActive);
    void SetTimerText(TimeSpan timeLeft);

private:
    Ref<Label> m_freeStuffTitle, m_timerText;
    Ref<SceneObject> m_noCarsWarningPanel, m_timerPanel, m_hint;
};

class UIProgressiveAdsButton : public UIAdsLadderPart {
    DESCRIBE(UIProgressiveAdsButton, UIAdsLadderPart, m_claimedPanel, m_titleText, m_numberText, m_layoutElement)
public:
    void SetController(IUIElementController<UIProgressiveAdsButton>& controller, int ladderIndex);
    /// Counts from 0, the lowest rung.
    int LadderIndex() const { return m_ladderIndex; }
    void SetClaimed(bool isClaimed) { m_claimedPanel->SetActive(isClaimed); }
    void SetTitleTextAndColor(const std::string& text, const Color& colour);
    void SetLayoutElementFlexibleWidth(float width);

private:
    Ref<SceneObject> m_claimedPanel;
    Ref<Label> m_titleText, m_numberText;
    Ref<LayoutElement> m_layoutElement;
    int m_ladderIndex = 0;
};

}  // namespace gridlane
