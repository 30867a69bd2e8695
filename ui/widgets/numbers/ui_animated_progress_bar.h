// A bar that fills, with a light at its tip.
#pragma once

#include "engine/animation/curve.h"
#include "engine/ui/image.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Its template is ProgressBar. With a maximum of 0 it is empty.
class UIAnimatedProgressBar : public Component {
    DESCRIBE(UIAnimatedProgressBar, Component, m_tipImageOffset, m_sliderSpeed, m_progressBarEaseType, m_progressBarBG,
             m_progressBarGlow, m_progressBarTipImage, m_progressBarGlowAlpha, m_progressBarTipImageAlpha,
             m_progressBarTipParticleSystem)
public:
    /// At once.
    void SetupProgressBar(float current, float max);
    /// It grows after so many seconds; it shrinks at once, and shows its first value at once.
    void AnimateProgressBar(float current, float max, float delay);
    bool IsSetup() const { return m_isSetup; }

    void OnProgressChanged(float share);
    /// How strongly glow and tip show at that share of a filling.
    void ModifyFXAlpha(float t);
    void EnableParticles(bool on);

protected:
    void OnDisabled() override;

private:
    Routine Fill(float previous, float delay);
    void Finish();

    float m_tipImageOffset = 5;
    float m_sliderSpeed = 1;  // whole bars a second
    EaseCurve m_progressBarEaseType = EaseCurve::InQuad;
    Ref<Image> m_progressBarBG;  // the fill; its parent, and that of glow and tip, is the whole bar
    OptionalRef<Image> m_progressBarGlow;
    OptionalRef<Image> m_progressBarTipImage;
    Curve m_progressBarGlowAlpha = Curve::Constant(1);
    Curve m_progressBarTipImageAlpha = Curve::Constant(1);
    OptionalRef<ParticleEmitter> m_progressBarTipParticleSystem;

    float m_progressValue = -1;
    std::optional<float> m_fillingTo;
    bool m_isSetup = false;
};

}  // namespace gridlane
