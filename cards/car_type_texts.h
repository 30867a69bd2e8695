// How the kinds of cars are written for the player.
#pragma once

#include <string>
#include <string_view>

#include "contracts/cards/car_types.h"

namespace gridlane {

class CardTagsData;

/// The country's name in the player's language.
std::string CountryTypeToString(CountryType country);
std::string GroundClearanceTypeToString(GroundClearanceType clearance);
std::string EnginePositionTypeTypeToString(EnginePositionType position);
std::string BodyStyleTypeToString(BodyStyleType style);
std::string FuelTypeToString(FuelType fuel);
std::string CardUpgradeTypeToString(CardUpgradeType part);

/// The key of a tag's name: "CAR_TAG_SPORTS_CAR_CLASSIC" for "Sports-Car (Classic)".
std::string CarTagTextKey(const CardTagsData& tag);

/// "F", "R" or "4".
std::string_view DriveTypeToString(DriveType drive);
/// "GB" for GreatBritain.
std::string_view CountryTypeToAbbreviation(CountryType country);

}  // namespace gridlane
