// A choice of the filter popup that is a range, such as the years. It is on while the handles exclude anything.
#pragma once

#include "features/garage/filters/ui_card_filter_query_component.h"
#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {

/// The argument is a range like "1990-2000", or a single number if both handles are at the same place.
class UICardFilterQueryMinMaxSlider : public UICardFilterQueryComponent {
    DESCRIBE(UICardFilterQueryMinMaxSlider, UICardFilterQueryComponent, m_minMaxSlider, SliderDragEnded)
public:
    void Toggle(bool isOn, Notify notify) override;
    /// Takes over the range in the list. If there are several, it does nothing.
    void UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments) override;

private:
    void SliderDragEnded();

    Ref<UIMinMaxSlider> m_minMaxSlider;
};

}  // namespace gridlane
