/*
 * Works out the weekend gift from the time and the product sheet alone. At picks one product for
 * the weekend, and For asks At whether a payment earns the extra quantity, so the gift that is
 * announced and the gift that is granted come from the same calculation.
 */
#include "server/store/weekend_gifts.h"

#include "contracts/match/prize_type.h"
#include "foundation/sheets/design_table.h"
#include "platform/time/time_utils.h"
#include "player/products/product_list.h"
#include "server/calendar.h"

namespace gridlane {

RecordList<PeriodicIapDto> WeekendGifts::At(DateTime time) {
    constexpr double kWorkingDays = 5;
    static const Calendar weeks = Calendar::Every("Weekend gifts", TimeSpan::FromDays(7));
    std::vector<ProductRow> products = DesignTable<ProductList>()->Rows();
    std::erase_if(products, [](const ProductRow& product) { return product.gift == 0; });
    CalendarRun week = weeks.At(time);
    DateTime start = week.start + TimeSpan::FromDays(kWorkingDays);
    if (products.empty() || time < start) {
        return {};
    }
    // Week 7 with three gift products gives index 1. The check for an empty list above also keeps
    // this from dividing by zero.
    const ProductRow& product = products[static_cast<size_t>(week.number) % products.size()];
    auto gift = std::make_shared<PeriodicIapDto>();
    gift->productId = product.id;
    gift->prizeType = static_cast<int32_t>(product.type == ProductType::Gold ? PrizeType::Gold : PrizeType::Cash);
    gift->intValue = product.gift;
    gift->name = "GIFT_TEXT";
    gift->startDate = TimeUtils::BuildJavaScriptTimeString(start);
    gift->expiryDate = TimeUtils::BuildJavaScriptTimeString(week.end);
    return {gift};
}

int WeekendGifts::For(const ProductRow& product, DateTime time) {
    constexpr double kHoursOfGrace = 2;  // the game asks every hour, and may show the gift for so long after its end
    // A payment at 01:00 on Monday finds no gift at first, but two hours earlier it was still
    // Sunday, so the gift counts.
    for (DateTime promised : {time, time - TimeSpan::FromHours(kHoursOfGrace)}) {
        for (const std::shared_ptr<PeriodicIapDto>& gift : At(promised)) {
            if (*gift->productId == product.id) {
                return gift->intValue;
            }
        }
    }
    return 0;
}

}  // namespace gridlane
