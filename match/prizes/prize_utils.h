// What kind of prize it is, and in which order prizes are shown.
#pragma once

#include <memory>
#include <vector>

#include "match/prizes/event_prize_data.h"

namespace gridlane {

using EventPrizes = std::vector<std::shared_ptr<EventPrizeData>>;

class PrizeUtils {
public:
    /// Several cards, or one that isn't known yet.
    static bool IsCardPackPrize(PrizeType prize);
    static bool IsSingularCardPrize(PrizeType prize) { return !IsCardPackPrize(prize); }
    /// Shown large: cards and items, no amounts.
    static bool IsBigPrize(PrizeType prize);
    /// The best first; equal ones keep their order.
    static void SortPrizes(EventPrizes& prizes);
    static EventPrizes ConvertToPrizeDto(const std::vector<std::shared_ptr<PrizeDto>>& records);
};

}  // namespace gridlane
