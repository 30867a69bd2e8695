/*
 * Calculates the number for the current frame and writes it to the label on the same object when
 * it has changed. The setters only store targets and a start time; Advance turns the time since
 * then into a value, and Show stores and formats it. Advance also moves m_lerp in LerpOverTime
 * mode, so each call counts as a step.
 */
#include "ui/widgets/numbers/ui_animated_number.h"

#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "engine/ui/canvas.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIAnimatedNumber)

namespace {

constexpr std::string_view kCommaSeparatedFormatString = "#,##0";

bool AreClose(float a, float b) {
    // The tolerance is relative, so a value counts as close to 0 only if it is 0 itself.
    return std::abs(b - a) <= 1e-6f * std::max(std::abs(a), std::abs(b));
}

bool IsWhole(float value) {
    return value == std::trunc(value);
}

/// Rounds halves to the even number, and never returns "-0".
float Rounded(float value) {
    return std::nearbyint(value) + 0.f;
}

}  // namespace

void UIAnimatedNumber::SetStartEnd(float start, float end) {
    m_startValue = start;
    m_endValue = end;
    m_lerp = 0;
    Show(Advance());
}

bool UIAnimatedNumber::IsAnimating() const {
    return !AreClose(m_currentValue, m_endValue);
}

void UIAnimatedNumber::SetLerpTarget(float share) {
    m_lerpTarget = share;
    m_lerpStartTime = Clock::GameTime();
}

void UIAnimatedNumber::SetTargetValue(float value) {
    m_targetValue = value;
    m_lerpStartTime = Clock::GameTime();
}

float UIAnimatedNumber::Advance() {
    double passed = Clock::GameTime() - m_lerpStartTime - m_lerpDelay;
    // During the delay the share is 0 and nothing moves. A lerp time of 0 gives 1 as soon as the
    // delay is over, without a division. The initial start time of minus infinity also gives 1.
    double share = m_instant || passed >= m_lerpTime ? 1 : passed <= 0 ? 0 : passed / m_lerpTime;
    float eased = Ease(m_easingType, static_cast<float>(share));
    // Each frame continues from the value of the last one.
    if (m_mode == Mode::ValueOverTime) {
        // Since the start moves along, the change runs ahead of the easing curve. From 0 to 100 in
        // one second, with linear easing and four frames, it shows 25, 62, 90 and 100.
        return Rounded(std::lerp(m_currentValue, m_targetValue, eased));
    }
    if (m_mode == Mode::LerpOverTime) {
        m_lerp = std::lerp(m_lerp, m_lerpTarget, eased);
    }
    float value = std::lerp(m_startValue, m_endValue, std::clamp(m_lerp, 0.f, 1.f));
    return IsWhole(m_startValue) && IsWhole(m_endValue) ? Rounded(value) : value;
}

void UIAnimatedNumber::OnLateFrame() {
    Ref<Canvas> canvas = Canvas::Of(Owner());
    if (!canvas || !canvas->IsEnabled()) {
        return;
    }
    // An unchanged number isn't written again, which lets a text from UpdateText stay. In instant
    // mode the label is rewritten in every frame.
    if (float value = Advance(); m_instant || !AreClose(value, m_currentValue)) {
        Show(value);
    }
}

void UIAnimatedNumber::Show(float value) {
    m_currentValue = value;
    UpdateText(Format(m_format, FormatValue(value).ToText(m_commaSeparatedFormat ? kCommaSeparatedFormatString : "")));
}

void UIAnimatedNumber::UpdateText(const std::string& text) {
    UIUtils::SetText(Owner().Find<Label>(), text);
}

}  // namespace gridlane
