// Sets the limits of the filter's sliders to the lowest and the highest figure that any card can show.
#pragma once

#include "ui/widgets/input/ui_min_max_slider.h"

namespace gridlane {

class UICardFilterSliderHelper : public Component {
    DESCRIBE(UICardFilterSliderHelper, Component, m_rqLevelSlider, m_weightSlider, m_yearsSlider)
protected:
    void OnCreated() override;

private:
    void Stretch(const Ref<UIMinMaxSlider>& slider, int lowest, int highest, std::string_view whenMissing) const;

    OptionalRef<UIMinMaxSlider> m_rqLevelSlider;
    OptionalRef<UIMinMaxSlider> m_weightSlider;
    OptionalRef<UIMinMaxSlider> m_yearsSlider;
};

}  // namespace gridlane
