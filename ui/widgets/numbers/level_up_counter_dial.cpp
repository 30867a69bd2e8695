/*
 * Works out a fractional level between the old and the new number and draws it as six labels on a
 * turning wheel. PlayAnimation stores both numbers and starts Roll, which feeds eased progress to
 * UpdateDial once a frame and ends with exactly 1.
 */
#include "ui/widgets/numbers/level_up_counter_dial.h"

#include <glm/common.hpp>

#include "engine/program/clock.h"

namespace gridlane {

DESCRIBED(LevelUpCounterDial)

void LevelUpCounterDial::SetCurrentLevel(int level) {
    m_fromNumber = level;
    UpdateDial(0);
}

void LevelUpCounterDial::PlayAnimation(int from, int to, float duration, EaseCurve easing) {
    m_toNumber = to;
    // Shows the old level at once, so it is already there during the start delay.
    SetCurrentLevel(from);
    StopAllRoutines();
    StartRoutine(Roll(duration, easing));
}

Routine LevelUpCounterDial::Roll(float duration, EaseCurve easing) {
    AWAIT(Seconds(m_startDelay));
    // A duration of 0 skips the loop, so nothing is divided by zero and the dial goes straight to
    // the new level.
    for (float timer = 0; timer < duration; timer += Clock::FrameTime()) {
        UpdateDial(Ease(easing, timer / duration));
        AWAIT(NextFrame);
    }
    UpdateDial(1);
}

void LevelUpCounterDial::UpdateDial(float progress) {
    float value =
        std::lerp(static_cast<float>(m_fromNumber), static_cast<float>(m_toNumber), std::clamp(progress, 0.f, 1.f));
    // Halfway from 10 to 15 the value is 12.5, so level is 12, step is 0.5 and the labels read 10
    // to 15.
    int level = static_cast<int>(std::floor(value));
    float step = value - std::floor(value);

    const float alphas[] = {m_mainLabelAlpha, m_labelAlphaPlus1, m_labelAlphaPlus2, m_labelAlphaPlus3};
    int ahead = -2;
    for (const Ref<Label>& label : {m_levelLabelMinus2, m_levelLabelMinus1, m_levelLabel, m_levelLabelPlus1,
                                    m_levelLabelPlus2, m_levelLabelPlus3}) {
        label->SetText(std::to_string(level + ahead));
        // Each label fades towards the opacity of the place before it. At the end of a step it
        // therefore looks as its left neighbour does at the start of the next, which hides the
        // jump back.
        label->SetColor(m_textColour.WithAlpha(std::lerp(alphas[std::abs(ahead)], alphas[std::abs(ahead - 1)], step)));
        ++ahead;
    }
    m_levelLabel->GetTransform().SetLocalScale(glm::mix(m_mainLabelHighlightScale, glm::vec3(1), step));
    m_levelLabelPlus1->GetTransform().SetLocalScale(glm::mix(glm::vec3(1), m_mainLabelHighlightScale, step));
    m_dialPivot->SetLocalAngles(glm::mix(m_fromRotation, m_toRotation, step));
}

}  // namespace gridlane
