/*
 * Plays several curves in a loop by writing their current values to a material each late frame.
 * The position comes from the game clock and not from a start time, so badges with equal durations
 * pulse in step.
 */
#include "spare/features/ui_notification_badge_animator.h"

#include <cmath>

#include "engine/program/clock.h"

namespace gridlane {

DESCRIBED(UINotificationBadgeAnimator)

void UINotificationBadgeAnimator::OnLateFrame() {
    // A duration of 0 would make the remainder below NaN.
    if (!m_notificationMaterial || m_duration <= 0) {
        return;
    }
    // Built once for all badges, which works because it holds pointers to members, not to the
    // curves of one badge.
    static const std::pair<ValueId, Curve UINotificationBadgeAnimator::*> kValues[] = {
        {"_PipScale", &UINotificationBadgeAnimator::m_pipScale},
        {"_BloomScaleA", &UINotificationBadgeAnimator::m_bloomScaleA},
        {"_BloomOpacityA", &UINotificationBadgeAnimator::m_bloomOpacityA},
        {"_BloomScaleB", &UINotificationBadgeAnimator::m_bloomScaleB},
        {"_BloomOpacityB", &UINotificationBadgeAnimator::m_bloomOpacityB},
        {"_RingScale", &UINotificationBadgeAnimator::m_ringScale},
        {"_RingThickness", &UINotificationBadgeAnimator::m_ringThickness}};
    // With a duration of 3, a game time of 7.5 gives 1.5.
    auto time = static_cast<float>(std::fmod(Clock::GameTime(), m_duration));
    for (const auto& [value, curve] : kValues) {
        m_notificationMaterial->Set(value, (this->*curve).At(time));
    }
}

}  // namespace gridlane
