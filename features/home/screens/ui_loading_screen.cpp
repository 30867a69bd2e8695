/*
 * Plays a covering screen in and out through an animator when events ask for it. The object stays
 * active on the way out, and is switched off only when a further event says that the animation has
 * ended.
 */
#include "features/home/screens/ui_loading_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UILoadingScreen)

void UILoadingScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    m_transitionAnimator = Owner().FindBelow<engine::Animator>(Inactive::Include);
    Listen({UIEventCode::LoadingScreen_Show}, &UILoadingScreen::OnShow);
    Listen({UIEventCode::LoadingScreen_Hide}, &UILoadingScreen::OnHide);
    Listen({UIEventCode::LoadingScreen_HasTransitionedOut}, &UILoadingScreen::OnHasTransitionedOutCallback);
}

void UILoadingScreen::StartCallback() {
    ScreenBase::StartCallback();
    // Hidden only now, after the awake step has found the animator and registered the listeners.
    Owner().SetActive(false);
}

void UILoadingScreen::ShowScreen(bool doShowScreen) {
    m_transitionAnimator->SetEnabled(true);
    if (doShowScreen) {
        Owner().SetActive(true);
    }
    m_transitionAnimator->Play(doShowScreen ? kTransitionInAnimatorStateName : kTransitionOutAnimatorStateName);
}

void UILoadingScreen::OnHasTransitionedOutCallback() {
    Owner().SetActive(false);
}

}  // namespace gridlane
