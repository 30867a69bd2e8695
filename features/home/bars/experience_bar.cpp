/*
 * FillTo sets where the bar should go, and repeated calls of Step move it there.
 */
#include "features/home/bars/experience_bar.h"

namespace gridlane {

bool ExperienceBar::FillTo(Image& fill, float share) {
    m_target = share;
    if (std::exchange(m_isFirst, false)) {
        fill.SetFillAmount(share);
        return false;
    }
    // A smaller share than the one shown, such as 0.2 after 0.9, means a new level.
    m_runsToEnd |= share < fill.FillAmount();
    return m_runsToEnd;
}

bool ExperienceBar::Step(Image& fill, float longestStep) {
    constexpr float kSmallestGap = 0.01f;
    float amount = fill.FillAmount();
    if (amount == m_target && !m_runsToEnd) {
        return false;
    }
    float goal = m_runsToEnd ? 1 : m_target;
    float gap = goal - amount;
    if (std::abs(gap) > kSmallestGap) {
        fill.SetFillAmount(amount + std::copysign(std::min(longestStep, std::abs(gap)), gap));
        return false;
    }
    // Lands exactly on the goal, so that the comparison at the top can end the movement.
    fill.SetFillAmount(m_runsToEnd ? 0 : goal);
    return std::exchange(m_runsToEnd, false);
}

}  // namespace gridlane
