/*
 * Moves an image's fill amount along a sine wave, timed from the last enabling.
 */
#include "spare/ui/ui_fill_animator.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIFillAnimator)

void UIFillAnimator::OnEnabled() {
    if (!m_image) {
        m_image = Owner().Find<Image>().Get();
    }
    m_image->SetFillAmount(0);
    m_startTime = Clock::GameTime();
}

void UIFillAnimator::OnFrame() {
    double wave = std::sin((Clock::GameTime() - m_startTime) * m_frequency + m_offset);
    // Maps -1..1 to 0..1, so a sine of 0 gives half a fill.
    m_image->SetFillAmount(static_cast<float>(wave + 1) / 2);
}

}  // namespace gridlane
