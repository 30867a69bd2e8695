// How a car's figures are written. The front and the back of cards and the previews all use these functions.
#pragma once

#include <string>
#include <string_view>

#include "contracts/cards/car_types.h"

namespace gridlane::CardFigures {

/// Rounds to a whole number, halves to the even one, and writes at least two digits: "07".
std::string Whole(float figure);
/// Writes one decimal place: "4.5".
std::string Tenths(float figure);
bool ReachesSixty(float topSpeed);
/// The time, or a text for cars that never reach 60 mph.
std::string ZeroToSixty(float seconds, float topSpeed);
/// The name of the tyres in the player's language, and its abbreviation of three or four letters. Both are "NA" for
/// tyres that don't exist.
std::string Tyres(std::string_view tyreType);
std::string ShortTyres(std::string_view tyreType);
/// Very low cars count as low: bumps slow both alike.
std::string ShortClearance(GroundClearanceType clearance);

}  // namespace gridlane::CardFigures
