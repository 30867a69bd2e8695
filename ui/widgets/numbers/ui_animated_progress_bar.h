// A progress bar with a light at its tip.
#pragma once

#include "engine/animation/curve.h"
#include "engine/ui/image.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Its template is ProgressBar. If the maximum is 0, the bar is empty.
class UIAnimatedProgressBar : public Component {
    DESCRIBE(UIAnimatedProgressBar, Component, m_tipImageOffset, m_sliderSpeed, m_progressBarEaseType, m_progressBarBG,
             m_progressBarGlow, m_progressBarTipImage, m_progressBarGlowAlpha, m_progressBarTipImageAlpha,
             m_progressBarTipParticleSystem)
public:
    /// Shows the progress without an animation.
    void SetupProgressBar(float current, float max);
    /// The bar grows after `delay` seconds. It shrinks without an animation, and also shows its first value at once.
    void AnimateProgressBar(float current, float max, float delay);
    bool IsSetup() const { return m_isSetup; }

    void OnProgressChanged(float share);
    /// Sets the opacity of the glow and the tip for that moment of the animation, from 0 to 1.
    void ModifyFXAlpha(float t);
    void EnableParticles(bool on);

protected:
    void OnDisabled() override;

private:
    Routine Fill(float previous, float delay);
    void Finish();

    float m_tipImageOffset = 5;
    float m_sliderSpeed = 1;  // in lengths of the bar per second
    EaseCurve m_progressBarEaseType = EaseCurve::InQuad;
    Ref<Image> m_progressBarBG;  // the filled part; its parent, which also contains glow and tip, is the whole bar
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
