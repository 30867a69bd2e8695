/*
 * Plays a button's press as one routine that runs across frames. The pointer events only start it,
 * stop it while it still waits, or change m_isHeld, which the routine reads in each frame.
 * m_isAtRest tells whether the button has its normal look; Press clears it before the first change
 * and Rest sets it again.
 */
#include "ui/widgets/buttons/ui_button_animator.h"

#include "engine/program/clock.h"

namespace gridlane {

DESCRIBED(UIButtonAnimator)

namespace {

constexpr float kPressSeconds = 0.2f;
constexpr float kHoldSeconds = 0.2f;
// The dip takes 0.1 s and the settling about 0.067 s, so the scale is steady before the 0.2 s are
// over.
constexpr float kDipSeconds = kPressSeconds / 2;
constexpr float kSettleSeconds = kPressSeconds / 3;
constexpr float kDipScale = 0.9f;
constexpr float kHeldScale = 0.95f;
constexpr float kHeldBrightness = 0.749f;

}  // namespace

bool UIButtonAnimator::IsInteractable() const {
    Ref<Button> button = Owner().Find<Button>();
    return button && button->IsInteractable();
}

void UIButtonAnimator::OnPointerDown(PointerEvent&) {
    m_isHeld = IsInteractable();
    if (m_isHeld && !m_press.IsRunning()) {
        m_press = StartRoutine(Press(m_waitForOnClick ? kHoldSeconds : 0));
    }
}

void UIButtonAnimator::OnPointerUp(PointerEvent&) {
    Release();
}

void UIButtonAnimator::OnPointerClick(PointerEvent&) {
    // With m_waitForOnClick, a short tap is released during the delay, which stops the routine.
    // The click then starts it here without a delay. Otherwise the press is usually still running
    // and isn't started twice.
    if (IsInteractable() && !m_press.IsRunning()) {
        m_press = StartRoutine(Press(0));
    }
}

void UIButtonAnimator::Release() {
    m_isHeld = false;
    if (m_isAtRest) {
        StopRoutine(m_press);  // the routine was only waiting for a long touch
    }
}

Routine UIButtonAnimator::Press(double delay) {
    if (delay > 0) {
        AWAIT(RealSeconds(delay));
    }
    // From here on Release no longer stops the routine; it only lets the loop end.
    m_isAtRest = false;
    if (m_scaleRoot) {
        m_originalRootScale = GetTransform().LocalScale();
        m_originalPivot = Owner().GetRect()->Pivot();
        SetPivot(glm::vec2(0.5f));
    }
    double start = Clock::UnscaledTime();
    for (float passed = 0; passed < kPressSeconds || m_isHeld;
         passed = static_cast<float>(Clock::UnscaledTime() - start)) {
        Show(passed);
        AWAIT(NextFrame);
    }
    Rest();
}

void UIButtonAnimator::Show(float seconds) {
    // For example, the scale is 0.95 after 0.05 s, 0.9 after 0.1 s and 0.95 again from about 0.167
    // s on.
    float scale = seconds <= kDipSeconds
                      ? std::lerp(1.f, kDipScale, seconds / kDipSeconds)
                      : std::lerp(kDipScale, kHeldScale, std::min((seconds - kDipSeconds) / kSettleSeconds, 1.f));
    if (m_scaleRoot && GetTransform().LocalScale() != m_originalRootScale * scale) {
        GetTransform().SetLocalScale(m_originalRootScale * scale);
    }
    Dim(std::min(seconds / kPressSeconds, 1.f));
}

void UIButtonAnimator::Dim(float share) {
    float brightness = std::lerp(1.f, kHeldBrightness, share);
    m_image.Apply(m_buttonImage.Get(), {brightness, brightness, brightness});
    m_rawImage.Apply(m_buttonRawImage.Get(), {brightness, brightness, brightness});
    m_shadow.Apply(m_buttonDropShadow.Get(), {1, 1, 1, 1 - share});
}

void UIButtonAnimator::Rest() {
    // Without a press before it, the saved scale and pivot may be mere defaults, which must not
    // overwrite the real ones.
    if (std::exchange(m_isAtRest, true)) {
        return;
    }
    Dim(0);
    if (m_scaleRoot) {
        GetTransform().SetLocalScale(m_originalRootScale);
        SetPivot(m_originalPivot);
    }
}

void UIButtonAnimator::SetPivot(glm::vec2 pivot) const {
    // The button shrinks towards its centre, wherever its pivot is.
    RectTransform& rect = *Owner().GetRect();
    // The old pivot is needed here, so it is replaced afterwards. With a SizeDelta.x of 200, going
    // from pivot 0 to 0.5 moves the position by 100.
    rect.SetAnchoredPosition(rect.AnchoredPosition() + rect.SizeDelta() * (pivot - rect.Pivot()));
    rect.SetPivot(pivot);
}

void UIButtonAnimator::OnDisabled() {
    m_isHeld = false;
    // A stopped routine doesn't reach its own Rest, so the look is restored here.
    StopRoutine(m_press);
    Rest();
}

}  // namespace gridlane
