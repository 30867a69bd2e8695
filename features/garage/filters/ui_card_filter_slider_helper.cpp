/*
 * On creation, reads the lowest and highest rating, weight and year from the card list and hands
 * each pair to its slider. The lower weight limit is worked out here, because upgrades change a
 * car's mass.
 */
#include "features/garage/filters/ui_card_filter_slider_helper.h"

#include <algorithm>
#include <ranges>

#include "cards/card_list.h"
#include "cards/tables/card_upgrade_library.h"
#include "contracts/game/game.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

DESCRIBED(UICardFilterSliderHelper)

namespace {

/// The weight of the lightest car once it is fully upgraded.
int LightestWeight(const CardList& cars) {
    auto weight = [&library = *DesignTable<CardUpgradeLibrary>()](const CardData& car) {
        // The change is a percentage, taken at the highest level of the car's own tier: a mass of
        // 1500 with a change of -10 gives 1500 * 0.9 = 1350.
        float change =
            library.GetUpgradeIncrease(car.Tier(), CardUpgradeType::Weight, library.GetMaxUpradeLevel(car.Tier()));
        return car.Mass() * (1 + change / 100);
    };
    // The list must not be empty, as std::ranges::min needs an element. The cast drops the
    // fraction, so 812.6 becomes 812 and that car stays within the limit.
    return static_cast<int>(std::ranges::min(cars.Data() | std::views::transform(weight)));
}

}  // namespace

void UICardFilterSliderHelper::OnCreated() {
    const CardList* cars = Game::CardList();
    if (!cars) {
        DebugUtils::LogError(this, "Missing essential CardList reference.");
        return;
    }
    Stretch(m_rqLevelSlider, cars->MinCardHandRating(), cars->MaxCardHandRating(),
            "Missing essential inspector RQ-Slider references.");
    Stretch(m_weightSlider, LightestWeight(*cars), cars->MaxWeight(),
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
    // The same pair goes in twice, so the handles start at the limits.
    slider->SetValues(low, high, low, high);
}

}  // namespace gridlane
