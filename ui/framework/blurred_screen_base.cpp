/*
 * Shows, fades and crops the picture behind a screen. OnRefreshContent either shows it at once or
 * starts a routine that raises its alpha, and leaving the screen stops that routine and hides the
 * picture. Both fades share m_fading, so StopFading has to come before a new one starts. While the
 * picture is visible, each late update fits the part shown to the shape of the window.
 */
#include "ui/framework/blurred_screen_base.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/view/window.h"
#include "foundation/events/event_router.h"
#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(BlurredScreenBase)

namespace {

float ScreenShape() {
    glm::vec2 size(Window::ScreenSize());
    return size.x / size.y;
}

}  // namespace

void BlurredScreenBase::AwakeCallback() {
    ScreenBase::AwakeCallback();
    if (m_blurredBackground) {
        m_blurredBackground->SetEnabled(false);
    }
}

void BlurredScreenBase::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    if (!m_blurredBackground || m_backgroundBlurType == BlurType::None) {
        return;
    }
    if (m_reuseBlurredBackground) {
        StopFading();
        ShowBlurredBackground(1);
    } else if (!m_blurredBackground->IsEnabled()) {  // new content must not make the background blink
        StopFading();
        m_fading = StartRoutine(FadeInBlurredBackground());
    }
}

void BlurredScreenBase::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // A fade left running would go on changing a hidden picture and could still route
    // ScreenShotBlur_FadedIn.
    StopFading();
    if (m_blurredBackground) {
        m_blurredBackground->SetEnabled(false);
    }
}

void BlurredScreenBase::FadeOutBlurredBackground() {
    if (m_blurredBackground) {
        StopFading();
        m_fading = StartRoutine(FadeOutAndHideBlurredBackground());
    }
}

void BlurredScreenBase::ShowBlurredBackground(float alpha) {
    // The shape is noted only when the picture appears, so that KeepPictureShape can compare later
    // windows with it.
    if (!m_blurredBackground->IsEnabled()) {
        m_pictureShape = ScreenShape();
    }
    m_blurredBackground->SetEnabled(true);
    m_blurredBackground->SetColor(Color(1, 1, 1, alpha));
    if (!m_blurredBackground->GetTexture()) {
        m_blurredBackground->SetTexture(m_screenManager->GetRenderTexture());
    }
}

/// If the shape of the window changes, the picture is cropped, not stretched.
void BlurredScreenBase::KeepPictureShape() {
    if (!m_blurredBackground || !m_blurredBackground->IsEnabled()) {
        return;
    }
    // For a picture of shape 2 and a window of shape 1.5, change is 0.75 and the middle 75% of the
    // width is shown. At shape 2.5 it is 1.25, and 80% of the height is left.
    float change = ScreenShape() / m_pictureShape;
    glm::vec2 part(std::min(change, 1.f), std::min(1 / change, 1.f));
    if (part != m_blurredBackground->Window().size) {
        m_blurredBackground->SetWindow({.min = (glm::vec2(1) - part) * 0.5f, .size = part});
    }
}

Routine BlurredScreenBase::FadeInBlurredBackground() {
    double start = Clock::GameTime();
    ShowBlurredBackground(0);
    while (m_blurredBackground->GetColor().a < 1) {
        m_blurredBackground->SetAlpha(FadeProgress(start));
        AWAIT(NextFrame);
    }
    // Reached only by a fade that runs to its end; a reused picture or a stopped fade sends
    // nothing.
    Route(UIEventCode::ScreenShotBlur_FadedIn, this);
}

Routine BlurredScreenBase::FadeOutAndHideBlurredBackground() {
    double start = Clock::GameTime();
    while (m_blurredBackground->GetColor().a > 0) {
        m_blurredBackground->SetAlpha(1 - FadeProgress(start));
        AWAIT(NextFrame);
    }
    m_blurredBackground->SetEnabled(false);
}

float BlurredScreenBase::FadeProgress(double start) {
    // Clamped so that a long frame can't carry the fade past its end. After 0.125 s the share is
    // 0.5.
    double share = std::clamp((Clock::GameTime() - start) / kFadeDuration, 0.0, 1.0);
    return CurveUtils::ApplyCurve(CurveUtils::CurveType::kCubicInOut, static_cast<float>(share));
}

void BlurredScreenBase::StopFading() {
    StopRoutine(m_fading);
}

}  // namespace gridlane
