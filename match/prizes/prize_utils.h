// Tells what kind of prize something is, and sorts prizes for the screen.
#pragma once

#include <memory>
#include <vector>

#include "match/prizes/event_prize_data.h"

namespace gridlane {

using EventPrizes = std::vector<std::shared_ptr<EventPrizeData>>;

class PrizeUtils {
public:
    /// Whether the prize is several cards, or a card that isn't drawn yet.
    static bool IsCardPackPrize(PrizeType prize);
    static bool IsSingularCardPrize(PrizeType prize) { return !IsCardPackPrize(prize); }
    /// Whether the prize is shown large, as cards and items are, but no amounts.
    static bool IsBigPrize(PrizeType prize);
    /// Sorts the best prizes first. Equal ones keep their order.
    static void SortPrizes(EventPrizes& prizes);
    static EventPrizes ConvertToPrizeDto(const std::vector<std::shared_ptr<PrizeDto>>& records);
};

}  // namespace gridlane
