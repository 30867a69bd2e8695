/*
 * Switches the first canvas and the animator off after creation and after each transition out, and
 * the canvas on again before a transition in.
 */
#include "ui/framework/efficient_screen_base.h"

namespace gridlane {

DESCRIBED(EfficientScreenBase)

void EfficientScreenBase::AwakeCallback() {
    ScreenBase::AwakeCallback();
    // Throws if the element has no canvas, so the template needs at least one.
    m_mainCanvas = m_canvases.at(0);
    Rest();
}

void EfficientScreenBase::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    m_mainCanvas->SetEnabled(true);
}

void EfficientScreenBase::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    Rest();
}

void EfficientScreenBase::Rest() {
    m_mainCanvas->SetEnabled(false);
    if (m_animator) {
        m_animator->Play(kHiddenStateName);  // what has slid out of sight returns to its place
        m_animator->SetEnabled(false);
    }
}

}  // namespace gridlane
