/*
 * Maps prize types to the shared icons and takes colour and symbol from there. All three public
 * functions go through IconOf, so its table alone decides which prizes count as currency.
 */
#include "ui/widgets/prize_icons.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

std::optional<UIUtils::Icons> IconOf(PrizeType prize) {
    using Icons = UIUtils::Icons;
    // A new row here makes a prize a currency prize and also gives it its colour and symbol.
    constexpr std::pair<PrizeType, Icons> kIcons[] = {
        {PrizeType::Cash, Icons::Cash}, {PrizeType::GarageSlots, Icons::GarageSlots},
        {PrizeType::Gold, Icons::Gold}, {PrizeType::RaceQuota, Icons::RQ},
        {PrizeType::XP, Icons::XP},     {PrizeType::FestivalPasses, Icons::FestivalPasses}};
    // Compares only the prize type of each pair; a type without a row gives an empty result.
    auto found = std::ranges::find(kIcons, prize, &std::pair<PrizeType, Icons>::first);
    return found == std::end(kIcons) ? std::nullopt : std::optional(found->second);
}

}  // namespace

bool PrizeIcons::IsCurrencyPrize(PrizeType prize) {
    return IconOf(prize).has_value();
}

Color PrizeIcons::GetPrizeColor(PrizeType prize) {
    std::optional icon = IconOf(prize);
    return icon ? UIUtils::GetIconColor(*icon) : Color{1, 0, 1, 1};
}

std::string PrizeIcons::GetPrizeSymbol(PrizeType prize) {
    std::optional icon = IconOf(prize);
    return icon ? UIUtils::GetIcon(*icon) : "";
}

}  // namespace gridlane
