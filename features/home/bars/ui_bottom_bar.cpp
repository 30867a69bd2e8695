/*
 * Shows and hides the bar by animations, and switches its canvas and input along with them. Both
 * are on before the bar comes in, while on the way out the input goes first and the canvas only
 * after the animation.
 */
#include "features/home/bars/ui_bottom_bar.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIBottomBar)

void UIBottomBar::AwakeCallback() {
    UIElement::AwakeCallback();
    m_animator = Owner().Find<Animator>();
    m_parentCanvas = Owner().FindAbove<Canvas>(Inactive::Include);
    m_parentGraphicRaycaster = Owner().FindAbove<CanvasInput>(Inactive::Include);
}

void UIBottomBar::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (!m_isVisible) {
        SwitchOffAfter(kTransitionOff);
    }
}

void UIBottomBar::Show(std::string_view overrideTransitionOn) {
    // A switch-off that is still waiting would otherwise turn off the canvas of the bar that has
    // just come back.
    StopRoutine(m_switchingOff);
    m_parentCanvas->SetEnabled(true);
    m_parentGraphicRaycaster->SetEnabled(true);
    m_animator->Play(overrideTransitionOn.empty() ? kTransitionOn : overrideTransitionOn);
    m_isVisible = true;
    BroadcastOnHasTransitionedIn();
}

void UIBottomBar::Hide(std::string_view overrideTransitionOff) {
    std::string_view state = overrideTransitionOff.empty() ? kTransitionOff : overrideTransitionOff;
    m_animator->Play(state);
    m_isVisible = false;
    SwitchOffAfter(state);
}

void UIBottomBar::SwitchOffAfter(std::string_view transitionOff) {
    StopRoutine(m_switchingOff);
    m_switchingOff = StartRoutine(SwitchOffWhenGone(std::string(transitionOff)));
}

// Takes its own string, because the routine outlives the call, and a view could by then point to
// text that is gone.
Routine UIBottomBar::SwitchOffWhenGone(std::string transitionOff) {
    m_parentGraphicRaycaster->SetEnabled(false);
    AWAIT(Until([this, transitionOff] { return m_animator->HasFinished(transitionOff); }));
    m_parentCanvas->SetEnabled(false);
    BroadcastOnHasTransitionedOut();
}

}  // namespace gridlane
