// A car's figures, rounded as its card shows them. The reasons for a win must use these, or players would read that a
// car has the higher top speed while both cards say 86.
#pragma once

#include <cmath>

#include "cards/card_record.h"
#include "engine/core/format.h"

namespace gridlane::ShownFigures {

inline int TopSpeed(const CardRecord& card) {
    return RoundToInt(card.TopSpeed());
}

inline int Handling(const CardRecord& card) {
    return RoundToInt(card.Handling());
}

/// In seconds, rounded to a tenth.
inline float ZeroTo60Time(const CardRecord& card) {
    return std::round(card.ZeroTo60Time() * 10) / 10;
}

}  // namespace gridlane::ShownFigures
