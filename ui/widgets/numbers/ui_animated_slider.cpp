/*
 * Moves the slider on the same object from its old value to the target. Stopping keeps the time
 * passed, so the next start resumes there.
 */
#include "ui/widgets/numbers/ui_animated_slider.h"

#include "engine/program/clock.h"
#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(UIAnimatedSlider)

void UIAnimatedSlider::SetTargetValueAndStartAnimation(float share) {
    SetTargetValue(share);
    StartAnimation();
}

void UIAnimatedSlider::OnFrame() {
    if (!m_animatingSlider) {
        return;
    }
    // Once the time is up, this frame sets the exact target and resets the timer. A duration of 0
    // gets there without a division.
    m_animatingSlider = m_animationTimePassed < m_animationTimeDuration;
    float done = m_animatingSlider ? CurveUtils::Smoothstep(m_animationTimePassed / m_animationTimeDuration) : 1;
    m_animationTimePassed = m_animatingSlider ? m_animationTimePassed + Clock::FrameTime() : 0;
    Owner().Find<Slider>()->SetNormalizedValue(std::lerp(m_sliderOldValue, m_sliderTargetValue, done));
}

}  // namespace gridlane
