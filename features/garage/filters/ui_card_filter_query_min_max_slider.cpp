/*
 * Makes a choice out of a slider with two ends. The slider holds the range, and each Toggle
 * rewrites the argument from it. A drag that ends at both limits switches the choice off, since
 * such a range excludes nothing.
 */
#include "features/garage/filters/ui_card_filter_query_min_max_slider.h"

#include "engine/core/format.h"
#include "foundation/text/parse.h"

namespace gridlane {

DESCRIBED(UICardFilterQueryMinMaxSlider)

void UICardFilterQueryMinMaxSlider::SliderDragEnded() {
    UIMinMaxSlider::MinMaxValues range = m_minMaxSlider->Values();
    Toggle(range.minValue > range.minLimit || range.maxValue < range.maxLimit, Notify::Yes);
}

void UICardFilterQueryMinMaxSlider::Toggle(bool isOn, Notify notify) {
    // Off means the full range, so the handles return to the limits, also after a tap on the chip.
    if (!isOn) {
        m_minMaxSlider->SetValues(m_minMaxSlider->Values().minLimit, m_minMaxSlider->Values().maxLimit);
    }
    UIMinMaxSlider::MinMaxValues range = m_minMaxSlider->Values();
    // Must precede the base's Toggle, which may build the chip's text from the argument. Ends of
    // 2005 and 2010 give "2005-2010"; 2010 twice gives "2010".
    SetQueryString(Format(range.minValue == range.maxValue ? "{0}" : "{0}-{1}", range.minValue, range.maxValue));
    UICardFilterQueryComponent::Toggle(isOn, notify);
}

void UICardFilterQueryMinMaxSlider::UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments) {
    // A range is a single argument. An empty list leaves the slider alone.
    if (activeArguments.size() != 1) {
        return;
    }
    std::string argument = std::exchange(activeArguments, {}).front();
    UIMinMaxSlider::MinMaxValues range = m_minMaxSlider->Values();
    size_t hyphen = argument.find('-');
    // Without a hyphen, both ends get the same value. An end that can't be parsed falls back to
    // its limit, so "2005-" reaches up to maxLimit.
    float low = Parse<float>(argument.substr(0, hyphen)).value_or(range.minLimit);
    float high = hyphen == std::string::npos ? low : Parse<float>(argument.substr(hyphen + 1)).value_or(range.maxLimit);
    m_minMaxSlider->SetValues(low, high);
    Toggle(true, Notify::No);
}

}  // namespace gridlane
