/*
 * Fills a bar by moving the anchors of its images, with a glow, a tip and particles that follow
 * the animation. AnimateProgressBar stores the target share in m_fillingTo and lets Fill approach
 * it, or calls Finish to show it at once. As long as m_fillingTo is set, a fill is pending, and
 * whoever ends it must go through Finish or clear it as SetupProgressBar does.
 */
#include "ui/widgets/numbers/ui_animated_progress_bar.h"

#include "engine/program/clock.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIAnimatedProgressBar)

namespace {

float ShareOf(float current, float max) {
    return max > 0 ? current / max : 0;
}

/// Uses anchors, so that the position stays right when the width of the bar changes.
void AnchorBetween(RectTransform& rect, float left, float right) {
    rect.SetAnchors({left, rect.AnchorMin().y}, {right, rect.AnchorMax().y});
}

}  // namespace

void UIAnimatedProgressBar::SetupProgressBar(float current, float max) {
    StopAllRoutines();
    m_fillingTo.reset();
    m_isSetup = true;
    EnableParticles(false);
    ModifyFXAlpha(0);
    OnProgressChanged(ShareOf(current, max));
}

void UIAnimatedProgressBar::AnimateProgressBar(float current, float max, float delay) {
    // The inner max keeps the upper bound from falling below the lower one if the maximum is
    // negative, as std::clamp requires.
    current = std::clamp(current, 0.f, std::max(max, 0.f));
    if (!m_isSetup) {
        // The first call shows its value here, so the comparison below finds no growth and goes to
        // Finish.
        SetupProgressBar(current, max);
    }
    StopAllRoutines();
    m_fillingTo = ShareOf(current, max);
    if (m_progressValue < *m_fillingTo && m_sliderSpeed > 0 && IsActiveAndEnabled()) {
        // Starts from the share shown now, so a new target in the middle of a fill continues
        // without a jump back.
        StartRoutine(Fill(m_progressValue, delay));
    } else {
        Finish();
    }
}

Routine UIAnimatedProgressBar::Fill(float previous, float delay) {
    // The time depends on the distance: from 0.3 to 0.7 at speed 1 it takes 0.4 seconds.
    float duration = (*m_fillingTo - previous) / m_sliderSpeed;
    if (delay > 0) {
        AWAIT(Seconds(delay));
    }
    EnableParticles(true);
    for (float t = 0; t < duration; t += Clock::FrameTime()) {
        OnProgressChanged(std::lerp(previous, *m_fillingTo, Ease(m_progressBarEaseType, t / duration)));
        ModifyFXAlpha(t / duration);
        AWAIT(NextFrame);
    }
    Finish();
}

void UIAnimatedProgressBar::Finish() {
    // Taking the target out makes a second call do nothing, for example when the object is
    // disabled after the fill has ended.
    if (std::optional<float> share = std::exchange(m_fillingTo, {})) {
        EnableParticles(false);
        ModifyFXAlpha(1);
        OnProgressChanged(*share);
    }
}

void UIAnimatedProgressBar::OnDisabled() {
    // A fill that is cut off here jumps to its target, so the bar doesn't stay at a share in
    // between.
    StopAllRoutines();
    Finish();
}

void UIAnimatedProgressBar::OnProgressChanged(float share) {
    // Keeps the share as given; only the drawn width is limited to the bar.
    m_progressValue = share;
    float end = std::clamp(share, 0.f, 1.f);
    for (Image* image : {m_progressBarBG.Get(), m_progressBarGlow.Get()}) {
        if (image) {
            AnchorBetween(image->GetRectTransform(), 0, end);
        }
    }
    if (m_progressBarTipImage) {
        RectTransform& tip = m_progressBarTipImage->GetRectTransform();
        // Both anchors are at the end of the filled part, so the tip moves with it and
        // m_tipImageOffset is measured from there.
        AnchorBetween(tip, end, end);
        tip.SetAnchoredPosition({m_tipImageOffset, tip.AnchoredPosition().y});
    }
}

void UIAnimatedProgressBar::ModifyFXAlpha(float t) {
    UIUtils::SetImageAlpha(m_progressBarGlow, m_progressBarGlowAlpha.At(t));
    UIUtils::SetImageAlpha(m_progressBarTipImage, m_progressBarTipImageAlpha.At(t));
}

void UIAnimatedProgressBar::EnableParticles(bool on) {
    if (m_progressBarTipParticleSystem) {
        on ? m_progressBarTipParticleSystem->Play() : m_progressBarTipParticleSystem->Stop();
    }
}

}  // namespace gridlane
