#include "features/garage/filters/ui_card_filter_slider_helper.h"

#include "cards/card_list.h"
#include "contracts/game/game.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(UICardFilterSliderHelper)

void UICardFilterSliderHelper::OnCreated() {
    const CardList* cars = Game::CardList();
    if (!cars) {
        DebugUtils::LogError(this, "Missing essential CardList reference.");
        return;
    }
    Stretch(m_rqLevelSlider, cars->MinCardHandRating(), cars->MaxCardHandRating(),
            "Missing essential inspector RQ-Slider references.");
    Stretch(m_weightSlider, cars->MinWeight(), cars->MaxWeight(),
            "Missing essential inspector Weight Slider references.");
    Stretch(m_yearsSlider, cars->MinYear(), cars->MaxYear(), "Missing essential inspector Year Slider references.");
}

void UICardFilterSliderHelper::Stretch(const Ref<UIMinMaxSlider>& slider, int lowest, int highest,
                                       std::string_view whenMissing) const {
    if (!slider) {
        DebugUtils::LogError(this, whenMissing);
        return;
    }
    auto low = static_cast<float>(lowest);
    auto high = static_cast<float>(highest);
    slider->SetValues(low, high, low, high);
}

}  // namespace gridlane
