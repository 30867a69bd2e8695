// How a car's figures are written, the same on the face, on the back and in previews.
#pragma once

#include <string>
#include <string_view>

namespace gridlane::CardFigures {

/// Rounded, halves to even, with at least two digits: "07".
std::string Whole(float figure);
/// "4.5"
std::string Tenths(float figure);
bool ReachesSixty(float topSpeed);
/// The time, or that there is none.
std::string ZeroToSixty(float seconds, float topSpeed);
/// In the player's language; and its three or four letters. Both are "NA" for tyres that don't exist.
std::string Tyres(std::string_view tyreType);
std::string ShortTyres(std::string_view tyreType);

}  // namespace gridlane::CardFigures
