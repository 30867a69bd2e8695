// The figures that conditions, filters and sorters compare: those that the card shows, upgrades included.
#pragma once

#include <cmath>

#include "engine/core/format.h"

namespace gridlane::ShownFigures {

// They are rounded as on the card: one that reads 180 mph must pass "180 mph or more", even if the car does 179.6. Each
// takes a CardData or a CardRecord.
int TopSpeed(const auto& card) {
    return RoundToInt(card.TopSpeed());
}
int Handling(const auto& card) {
    return RoundToInt(card.Handling());
}
int Mass(const auto& card) {
    return RoundToInt(card.Mass());
}
float ZeroTo60Time(const auto& card) {
    return std::round(card.ZeroTo60Time() * 10) / 10;
}

}  // namespace gridlane::ShownFigures
