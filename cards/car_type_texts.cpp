/*
 * Turns the enums and tags that describe a car into texts for the player. Most functions check
 * that the value has a name, build a key from a prefix and that name in capitals, and have it
 * localised. A value without a name gets a fixed English text instead, so a bad cell shows up on
 * the screen and doesn't stop the game.
 */
#include "cards/car_type_texts.h"

#include <array>

#include "cards/tables/card_tags_list.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

/// "FUELTYPE_PETROL" for Petrol, in the player's language.
template <NamedEnum E>
std::string LocaliseName(const std::string& key, E value) {
    return Localisation::Localise(key + ToUpper(ToText(value)));
}

template <NamedEnum E>
bool IsKnown(E value) {
    // Negative numbers are turned away before the name is looked up.
    return static_cast<int>(value) >= 0 && !TypeOf<E>().NameOf(static_cast<int>(value)).empty();
}

}  // namespace

std::string CountryTypeToString(CountryType country) {
    return IsKnown(country) ? LocaliseName("COUNTRYTYPE_", country) : "UNKNOWN COUNTRY TYPE!";
}

std::string GroundClearanceTypeToString(GroundClearanceType clearance) {
    return IsKnown(clearance) ? LocaliseName("GROUNDCLEARANCETYPE_", clearance) : "UNKNOWN GROUND CLEARANCE TYPE";
}

std::string EnginePositionTypeTypeToString(EnginePositionType position) {
    return IsKnown(position) ? LocaliseName("ENGINEPOSITIONTYPE_", position) : "UNKNOWN ENGINE POSITION TYPE";
}

std::string BodyStyleTypeToString(BodyStyleType style) {
    return IsKnown(style) ? LocaliseName("BODYSTYLETYPE_", style) : "UNKNOWN BODY STYLE TYPE";
}

std::string FuelTypeToString(FuelType fuel) {
    // An unknown fuel is shown as Miscellaneous, in the player's language, and not as an error
    // text.
    return LocaliseName("FUELTYPE_", IsKnown(fuel) ? fuel : FuelType::Miscellaneous);
}

std::string CardUpgradeTypeToString(CardUpgradeType part) {
    return IsKnown(part) ? LocaliseName("UPGRADETYPE_", part) : "UNKNOWN TYPE";
}

std::string CarTagTextKey(const CardTagsData& tag) {
    // Each separator gives its own underscore and other signs vanish: "Hot - Hatch!" becomes
    // "CAR_TAG_HOT___HATCH".
    std::string key = "CAR_TAG_";
    for (char c : ToUpper(tag.Name())) {
        if (c == ' ' || c == '-' || c == '_') {
            // isalnum is undefined for negative values, which a plain char can hold, hence the
            // cast.
            key += '_';
        } else if (std::isalnum(static_cast<unsigned char>(c))) {
            key += c;
        }
    }
    return key;
}

std::string_view DriveTypeToString(DriveType drive) {
    switch (drive) {
        case DriveType::FWD:
            return "F";
        case DriveType::RWD:
            return "R";
        case DriveType::FourWD:
            return "4";
        default:
            return "UNKNOWN TYRE TYPE";
    }
}

std::string_view CountryTypeToAbbreviation(CountryType country) {
    // The enum's number is the index, so the order must match CountryType. A new country needs its
    // code here too, as IsKnown looks only at names, not at this array's length.
    static constexpr std::array<std::string_view, 25> kCodes = {"GB", "DE", "IT", "FR", "US", "AU", "JP", "CH", "CZ",
                                                                "ES", "AT", "SE", "ZA", "CN", "BR", "NL", "HR", "LB",
                                                                "KR", "AE", "NZ", "MY", "MX", "AR", "DK"};
    return IsKnown(country) ? kCodes[static_cast<size_t>(country)] : "UNKNOWN COUNTRY TYPE ABBREVIATION!";
}

}  // namespace gridlane
