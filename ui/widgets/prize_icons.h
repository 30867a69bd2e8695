// Icons and colours for prizes that are amounts.
#pragma once

#include <string>

#include "contracts/match/prize_type.h"
#include "engine/view/color.h"

namespace gridlane {

struct PrizeIcons {
    static bool IsCurrencyPrize(PrizeType prize);
    /// Any other prize has no icon and gets magenta, so that the mistake is noticed.
    static Color GetPrizeColor(PrizeType prize);
    static std::string GetPrizeSymbol(PrizeType prize);
};

}  // namespace gridlane
