// A car's figures as its card shows them. Why a car has won is told by these, or players would read that it has the
// higher top speed beside two cards that both say 86.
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

/// In seconds, to a tenth.
inline float ZeroTo60Time(const CardRecord& card) {
    return std::round(card.ZeroTo60Time() * 10) / 10;
}

}  // namespace gridlane::ShownFigures
