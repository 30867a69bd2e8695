// A choice of the filter popup that is a range: it is on while the handles leave something out.
#pragma once

#include "features/garage/filters/ui_card_filter_query_component.h"
#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {

/// Its argument is "1990-2000", or "2000" where the handles meet.
class UICardFilterQueryMinMaxSlider : public UICardFilterQueryComponent {
    DESCRIBE(UICardFilterQueryMinMaxSlider, UICardFilterQueryComponent, m_minMaxSlider, SliderDragEnded)
public:
    void Toggle(bool isOn, Notify notify) override;
    /// Takes the one range of its category; with several it can do nothing.
    void UpdateComponentUIStateFromList(std::vector<std::string>& activeArguments) override;

private:
    void SliderDragEnded();

    Ref<UIMinMaxSlider> m_minMaxSlider;
};

}  // namespace gridlane
