/*
 * Compares the connection with that of the last frame, and fades the warning in or out from the
 * moment it changed.
 */
#include "ui/widgets/small/ui_slow_connection_warning.h"

#include "engine/program/clock.h"
#include "engine/ui/canvas_group.h"
#include "foundation/maths/curve_utils.h"
#include "platform/connection_quality.h"

namespace gridlane {

DESCRIBED(UISlowConnectionWarning)

void UISlowConnectionWarning::StartCallback() {
    UIElement::StartCallback();
    m_warningRoot->SetActive(false);
}

void UISlowConnectionWarning::UpdateCallback() {
    UIElement::UpdateCallback();
    bool isAvailable = Owner().Find<ConnectionQuality>()->IsInternetAvailable();
    if (std::exchange(m_lastState, isAvailable) != isAvailable) {
        m_stateChange = Clock::GameTime();
        m_warningRoot->SetActive(true);
    }
    if (!m_warningRoot->IsActiveSelf()) {
        return;
    }
    auto passed = static_cast<float>(Clock::GameTime() - m_stateChange);
    // A fade time of 0 counts as finished at once, so nothing is divided by zero.
    float faded = passed < m_fadeTime ? CurveUtils::ExpoInOut(passed / m_fadeTime) : 1;
    Owner().Find<CanvasGroup>()->SetAlpha(isAvailable ? 1 - faded : faded);
    // While offline it stays active; once online, only until the fade out ends.
    m_warningRoot->SetActive(!isAvailable || faded < 1);
}

}  // namespace gridlane
