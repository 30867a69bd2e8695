// Moves a slider smoothly to a value.
#pragma once

#include "engine/ui/slider.h"

namespace gridlane {

/// Put it beside a Slider. Values are fractions of the slider's range. Each move starts from the old value that the
/// template sets.
class UIAnimatedSlider : public Component {
    DESCRIBE(UIAnimatedSlider, Component, m_animationTimeDuration, m_sliderOldValue)
public:
    void SetTargetValue(float share) { m_sliderTargetValue = share; }
    void SetTargetValueAndStartAnimation(float share);
    void StartAnimation() { m_animatingSlider = true; }
    void StopAnimation() { m_animatingSlider = false; }

protected:
    void OnFrame() override;

private:
    float m_animationTimeDuration = 2;
    float m_sliderOldValue = 0;
    float m_sliderTargetValue = 0;
    float m_animationTimePassed = 0;
    bool m_animatingSlider = false;
};

}  // namespace gridlane
