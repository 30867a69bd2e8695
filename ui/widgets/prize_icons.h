// The sign and the colour of a prize that is an amount.
#pragma once

#include <string>

#include "contracts/match/prize_type.h"
#include "engine/view/color.h"

namespace gridlane {

struct PrizeIcons {
    static bool IsCurrencyPrize(PrizeType prize);
    /// For any other prize magenta, which is meant to be noticed, and no sign.
    static Color GetPrizeColor(PrizeType prize);
    static std::string GetPrizeSymbol(PrizeType prize);
};

}  // namespace gridlane
