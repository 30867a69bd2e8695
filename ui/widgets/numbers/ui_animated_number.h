// A number that changes gradually from one value to another.
#pragma once

#include <limits>

#include "engine/animation/easing.h"
#include "engine/ui/label.h"

namespace gridlane {

/// Put it beside a label. If start and end are whole numbers, all numbers between them are rounded.
class UIAnimatedNumber : public Component {
    DESCRIBE(UIAnimatedNumber, Component, m_mode, m_startValue, m_endValue, m_lerp, m_lerpTime, m_lerpDelay,
             m_easingType, m_format, m_commaSeparatedFormat)
public:
    /// Animated: other code sets the position between start and end. LerpOverTime: that position moves smoothly to the
    /// lerp target. ValueOverTime: the number itself moves smoothly to the target value.
    NAMED_ENUM_IN_CLASS(Mode, int, Animated, LerpOverTime, ValueOverTime)

    /// Also returns to the start value.
    void SetStartEnd(float start, float end);
    float StartValue() const { return m_startValue; }
    float EndValue() const { return m_endValue; }
    float CurrentValue() const { return m_currentValue; }
    /// True until the end value is shown, in every mode.
    bool IsAnimating() const;

    void SetMode(Mode mode) { m_mode = mode; }
    float LerpValue() const { return m_lerp; }
    void SetLerpValue(float share) { m_lerp = share; }
    /// Both start a smooth change.
    void SetLerpTarget(float share);
    void SetTargetValue(float value);
    /// If set, smooth changes happen at once.
    void SetInstant(bool isInstant) { m_instant = isInstant; }

    /// {0} stands for the number.
    void SetFormat(std::string format) { m_format = std::move(format); }
    void SetCommaSeparatedFormat(bool groupsThousands) { m_commaSeparatedFormat = groupsThousands; }
    /// Shows another text until the number changes again.
    void UpdateText(const std::string& text);
    void ClearLabel() { UpdateText(""); }

protected:
    void OnCreated() override { SetStartEnd(m_startValue, m_endValue); }
    void OnLateFrame() override;

private:
    float Advance();
    void Show(float value);

    Mode m_mode = Mode::Animated;
    float m_startValue = 0;
    float m_endValue = 0;
    float m_lerp = 0;
    float m_lerpTime = 1;  // seconds that a smooth change takes
    float m_lerpDelay = 0;
    EaseCurve m_easingType = EaseCurve::Linear;
    std::string m_format = "{0}";
    bool m_commaSeparatedFormat = false;

    float m_currentValue = 0;
    float m_targetValue = 0;
    float m_lerpTarget = 0;
    double m_lerpStartTime = -std::numeric_limits<double>::infinity();
    bool m_instant = false;
};

}  // namespace gridlane
