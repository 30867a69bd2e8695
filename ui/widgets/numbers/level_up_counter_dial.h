// A dial that rolls from the old level to the new one.
#pragma once

#include "engine/animation/easing.h"
#include "engine/ui/label.h"

namespace gridlane {

/// It has six numbers on a wheel, which turns by one step for each level and then jumps back while the numbers move on
/// by one place. The numbers get brighter and larger towards the centre. Its template is LevelDial.
class LevelUpCounterDial : public Component {
    DESCRIBE(LevelUpCounterDial, Component, m_fromNumber, m_toNumber, m_startDelay, m_duration, m_easing, m_dialPivot,
             m_levelLabel, m_levelLabelPlus1, m_levelLabelPlus2, m_levelLabelPlus3, m_levelLabelMinus1,
             m_levelLabelMinus2, m_textColour, m_fromRotation, m_toRotation, m_mainLabelHighlightScale,
             m_mainLabelAlpha, m_labelAlphaPlus1, m_labelAlphaPlus2, m_labelAlphaPlus3)
public:
    int FromNumber() const { return m_fromNumber; }
    int ToNumber() const { return m_toNumber; }
    float Duration() const { return m_duration; }
    EaseCurve Easing() const { return m_easing; }

    /// Shows the level without rolling.
    void SetCurrentLevel(int level);
    void PlayAnimation() { PlayAnimation(m_fromNumber, m_toNumber); }
    void PlayAnimation(int from, int to) { PlayAnimation(from, to, m_duration, m_easing); }
    void PlayAnimation(int from, int to, float duration, EaseCurve easing);
    /// `progress` is 0 at the old level and 1 at the new one.
    void UpdateDial(float progress);

private:
    Routine Roll(float duration, EaseCurve easing);

    int m_fromNumber = 10;
    int m_toNumber = 15;
    float m_startDelay = 0;
    float m_duration = 1;
    EaseCurve m_easing = EaseCurve::Linear;
    Ref<Transform> m_dialPivot;
    Ref<Label> m_levelLabel;
    Ref<Label> m_levelLabelPlus1;
    Ref<Label> m_levelLabelPlus2;
    Ref<Label> m_levelLabelPlus3;
    Ref<Label> m_levelLabelMinus1;
    Ref<Label> m_levelLabelMinus2;
    Color m_textColour;
    glm::vec3 m_fromRotation{0};  // in degrees, at the start and the end of a step
    glm::vec3 m_toRotation{30, 0, 0};
    glm::vec3 m_mainLabelHighlightScale{1.2f, 1.2f, 1};
    float m_mainLabelAlpha = 1;
    float m_labelAlphaPlus1 = 178 / 255.f;  // for the numbers next to the centre
    float m_labelAlphaPlus2 = 76 / 255.f;
    float m_labelAlphaPlus3 = 0;
};

}  // namespace gridlane
