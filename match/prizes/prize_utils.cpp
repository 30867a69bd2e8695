/*
 * Groups kinds of prizes, ranks them for display and wraps server records as EventPrizeData.
 */
#include "match/prizes/prize_utils.h"

#include <algorithm>

#include "network/records/prize_records.h"

namespace gridlane {

namespace {

/// Kinds of prizes without a rank of their own come last, sorted by their number.
int DisplayRank(const std::shared_ptr<EventPrizeData>& prize) {
    using enum PrizeType;
    static constexpr PrizeType kOrder[] = {CardPack, Card, InventoryItems, Gold, Cash, GarageSlots, RaceQuota, XP};
    // All pack types share the rank of CardPack, so they sort together.
    PrizeType type = prize->IsCardPackType() ? CardPack : prize->Type();
    const auto* place = std::ranges::find(kOrder, type);
    // Listed kinds get 0 to 7. Adding 100 puts the others behind them, provided their numbers
    // aren't negative.
    return place == std::end(kOrder) ? 100 + static_cast<int>(type) : static_cast<int>(place - kOrder);
}

}  // namespace

bool PrizeUtils::IsCardPackPrize(PrizeType prize) {
    return prize == PrizeType::CardPack || prize == PrizeType::GroupCard || prize == PrizeType::FlexibleCardPack;
}

bool PrizeUtils::IsBigPrize(PrizeType prize) {
    return IsCardPackPrize(prize) || prize == PrizeType::Card || prize == PrizeType::InventoryItems;
}

void PrizeUtils::SortPrizes(EventPrizes& prizes) {
    // DisplayRank is the sort key; a stable sort keeps equal ranks in their given order.
    std::ranges::stable_sort(prizes, {}, &DisplayRank);
}

EventPrizes PrizeUtils::ConvertToPrizeDto(const std::vector<std::shared_ptr<PrizeDto>>& records) {
    EventPrizes prizes;
    for (const std::shared_ptr<PrizeDto>& record : records) {
        // Missing records are skipped, so the result can be shorter than the input.
        if (record) {
            prizes.push_back(std::make_shared<EventPrizeData>(*record));
        }
    }
    return prizes;
}

}  // namespace gridlane
