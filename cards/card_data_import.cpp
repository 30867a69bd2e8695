// How a car takes the cells of its row in the sheet "Cars", and what is computed from them.
#include <algorithm>
#include <regex>

#include "cards/card_data.h"
#include "cards/card_data_utils.h"
#include "cards/curve_fit.h"
#include "cards/tables/card_tags_list.h"
#include "engine/core/trimmed.h"
#include "foundation/data_import_exception.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/color_hex.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "foundation/text/type_converter_utils.h"

namespace gridlane {

namespace {

constexpr float k_rho = 1.29f;  // density of air, kg/m³

/// Reads a value's name in any case, or its number. For any other text it sets `otherwise` and returns false.
template <NamedEnum E>
bool ReadEnum(std::string_view cell, E& field, E otherwise = static_cast<E>(-1)) {
    // The name is looked up first, but a number that the enum knows takes precedence in the step
    // below.
    std::optional<int64_t> value = TypeOf<E>().ValueOfAnyCase(cell);
    // A number counts just when the enum has a name for it, so a stray number isn't cast to a
    // value without an enumerator.
    if (std::optional number = Parse<int32_t>(cell); number && !TypeOf<E>().NameOf(*number).empty()) {
        value = *number;
    }
    // The field is written on failure too, so it doesn't keep the value of an earlier read. The
    // setters below refuse the cell when this returns false.
    field = value ? static_cast<E>(*value) : otherwise;
    return value.has_value();
}

// The field is set before it is tested, so after the exception it holds whatever the unreadable
// text left in it.
void ReadGuid(std::string_view cell, GUID& field, std::string_view header) {
    field.Set(cell);
    if (!field.IsValid()) {
        throw DataImportException(fmt::format(
            "Failed to parse {} to guid for {}, please verify the format is 00000000-0000-0000-0000-000000000000", cell,
            header));
    }
}

}  // namespace

// Logs the message alone, but throws it with the advice added, so the advice reaches whoever
// catches the exception and not the log. It doesn't return, which is why the setters have nothing
// after their call to it.
void CardData::Refuse(const std::string& message, std::string_view advice, std::string_view method) const {
    DebugUtils::LogError(this, message, method);
    throw DataImportException(message + std::string(advice));
}

// Names the car by year and model as they are at this moment, so the text identifies the car only
// if those two fields have been filled before the cell that fails.
std::string CardData::HasUnknown(std::string_view kind, std::string_view cell) const {
    return fmt::format("{} {} has unknown {} type: {}", m_year, m_model, kind, cell);
}

void CardData::SetCountry(std::string_view cell) {
    if (!ReadEnum(cell, m_country)) {
        Refuse(fmt::format("{} - Unknown country: {} - Check with client if it exists in country type enum",
                           FullDisplayName(), cell));
    }
}

void CardData::SetCardType(std::string_view cell) {
    if (!ReadEnum(cell, m_cardType)) {
        Refuse(fmt::format("{} - Unknown card type: {} - Expecting Normal or Prize", FullDisplayName(), cell));
    }
}

void CardData::SetCarType(std::string_view cell) {
    if (!ReadEnum(cell, m_carType)) {
        Refuse(fmt::format("{} - Unknown car type: {}", FullDisplayName(), cell),
               " - Expecting Standard, Special or Ultimate");
    }
}

void CardData::SetDriveType(std::string_view cell) {
    // An identifier can't begin with a digit, so "4WD" is replaced by FourWD before the lookup.
    // This comparison is exact, while the lookup accepts any case: "fourwd" finds its value, but
    // "4wd" isn't translated.
    cell = cell == "4WD" ? "FourWD" : cell;
    if (!ReadEnum(cell, m_driveType)) {
        Refuse(HasUnknown("drive", cell), " - Expecting FWD, RWD, 4WD or FourWD");
    }
}

void CardData::SetGroundClearance(std::string_view cell) {
    if (!ReadEnum(cell, m_groundClearance)) {
        Refuse(HasUnknown("ground clearance", cell), " - Expecting Low, Medium, High or VeryLow");
    }
}

void CardData::SetEnginePosition(std::string_view cell) {
    if (!ReadEnum(cell, m_enginePosition)) {
        Refuse(HasUnknown("engine position", cell), " - Expecting Front, Mid, Rear, Mixed or MidRear");
    }
}

void CardData::SetPrimaryBodyStyle(std::string_view cell) {
    if (!ReadEnum(cell, m_primaryBodyStyle)) {
        Refuse(HasUnknown("primary body style", cell),
               " - check if the value is valid on the sheet, if yes check with coder on BodyStyleType enum");
    }
}

void CardData::SetSecondaryBodyStyle(std::string_view cell) {
    if (!ReadEnum(cell, m_secondaryBodyStyle)) {
        Refuse(HasUnknown("secondary body style", cell),
               " - check if the value is valid on the sheet, if yes check with coder, if yes check with coder on "
               "BodyStyleType enum");
    }
}

void CardData::SetFuelType(std::string_view cell) {
    if (!ReadEnum(cell, m_fuel)) {
        Refuse(HasUnknown("fuel", cell),
               " - check if the value is valid on the sheet, if yes check with coder, if yes check with coder on "
               "FuelType enum");
    }
}

void CardData::SetEngineType(std::string_view cell) {
    if (!ReadEnum(cell, m_engineType)) {
        Refuse(HasUnknown("engine", cell), " - Expecting Electric, V4, V6, V8 or Motorsport");
    }
}

void CardData::SetLicenceType(std::string_view cell) {
    // Unlike the other enum setters, this one leaves a valid value, Single, in the field when the
    // text is unknown. The cell is refused all the same.
    if (!ReadEnum(cell, m_licenceType, LicenceType::Single)) {
        Refuse(HasUnknown("licence", cell), " - Expecting Single, StockDual, CompletedDual");
    }
}

void CardData::SetGameCarModel(std::string_view cell) {
    m_gameCarModel = Trimmed(cell);
    if (cell.empty()) {
        throw DataImportException("Empty game car model name - this shouldn't be empty");
    }
}

void CardData::SetImageName(std::string_view cell) {
    m_imageName = Trimmed(cell);
    if (cell.empty()) {
        throw DataImportException("Empty game car image name - this shouldn't be empty");
    }
}

void CardData::SetColour(std::string_view cell) {
    // Static, so that the pattern is compiled on the first call and not again for each car.
    static const std::regex pattern(ColorHex::kRegexPattern);
    // Cuts blanks off the end for the test: in "FFFFFF \n" the last other character is at 5, so 5
    // + 1 = 6 characters remain. For a cell of blanks alone the search gives npos, and npos + 1
    // wraps to 0, which makes the view empty. Blanks at the front stay and go into the match.
    std::string_view color = cell.substr(0, cell.find_last_not_of(" \t\n") + 1);
    // An empty cell is accepted and stored as an empty string.
    if (!cell.empty() && !std::regex_match(color.begin(), color.end(), pattern)) {
        // Cleared before the throw, so that no colour from an earlier read stays behind.
        m_modelColorString.clear();
        throw DataImportException(
            "Colour string failed to be cast into color, verify the format of the string is in hexadecimal format with "
            "either 6 or 8 values example FFFFFF or FFFFFFFF");
    }
    m_modelColorString = cell;
}

// Just keeps the text. The comparison is made in SetTags, which returns unchecked while no names
// are set, so this has to run before it.
void CardData::SetTagNames(std::string_view cell) {
    m_tagNames = cell;
}

/// The sheet has each car's tags twice, as bits and by name, so that a slip in either is found.
void CardData::SetTags(std::string_view cell) {
    m_tags = cell;
    if (!m_tagNames) {
        return;
    }
    // Starts with the names of all tags found from the bits. The loop below strikes out those that
    // the text names too, so what remains are tags that only the bits have.
    std::vector<std::string> ofBits;
    for (const CardTagsData* tag : CardDataUtils::GetAllCardTags(m_tags)) {
        ofBits.push_back(tag->Name());
    }
    // A tag text that can't be parsed ends here as well, because GetAllCardTags logs it and
    // returns no tags.
    if (ofBits.empty()) {
        throw DataImportException("Car tags are empty, please make sure all cars have valid tags");
    }
    // Collects the opposite surplus: names in the text that the bits don't have.
    std::vector<std::string> names;
    // With A and B from the bits and the text "A, C", A is struck out, B stays in ofBits and C
    // goes to names, so both lists are reported. The order of the names doesn't matter.
    for (const std::string& part : SplitAtAny(*m_tagNames, ",")) {
        std::string name(Trimmed(part));
        auto sameTag = std::ranges::find(ofBits, name);
        if (sameTag != ofBits.end()) {
            // One match uses up one entry, so a name written twice is reported the second time.
            ofBits.erase(sameTag);
        } else if (!name.empty()) {
            // An empty part, such as one after a trailing comma, isn't counted as a name.
            names.push_back(name);
        }
    }
    if (ofBits.empty() && names.empty()) {
        return;
    }
    std::string message = "Invalid tags, please verify that the tags value matches tag strings. ";
    if (!ofBits.empty()) {
        message +=
            fmt::format(" Tags contains more/different tags than the tag names imply {}", fmt::join(ofBits, ", "));
    }
    if (!names.empty()) {
        message += fmt::format(" Tag Names contains more/different tags than the tag number implies {}",
                               fmt::join(names, ", "));
    }
    throw DataImportException(message + " please try recalculating tags");
}

// Chooses the field from the words of the header: either GUID, an acceleration point by its
// number, or a performance modifier by driving state and surface. A header that fits none of these
// is passed over without an error.
void CardData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    if (header == "Card GUID") {
        ReadGuid(cell, m_guid, header);
        return;
    }
    if (header == "Manufacturer GUID") {
        ReadGuid(cell, m_manufacturerGuid, header);
        return;
    }
    std::vector words = SplitAtAny(header, " \n");
    if (words.size() == 2) {
        // The word may contain "Accel" anywhere. Comparing with the header's npos is valid for
        // this search too, since npos is the largest size_t for strings and string views alike.
        if (words[0].find("Accel") != header.npos) {
            // The second word is the index of the point: "Accel 2" sets the time to top speed and
            // the top speed.
            SetAccelerationPoint(TypeConverterUtils::StringToInt(words[1], 0), cell);
        }
    } else if (words[0].find("PF") != header.npos && !cell.empty()) {
        // The words are the PF mark, the state and the surface, and the last two are passed on by
        // position, so their number is checked first. An empty cell doesn't get here and leaves
        // its modifier as it was.
        if (words.size() != 3) {
            Refuse(fmt::format("PF column header format invalid! '{}'", header),
                   " - Expecting 3 header tokens in the formats PF Acc. [SurfaceType], PF Braking [SurfaceType], PF "
                   "Cornering [SurfaceType]");
        }
        SetPerformanceFingerPrintModifier(words[1], words[2], cell);
    }
}

/// The cell holds a time in seconds and a speed in miles per hour.
void CardData::SetAccelerationPoint(int index, std::string_view cell) {
    glm::vec2 point = TypeConverterUtils::StringToVector2(cell);
    switch (index) {
        case 0:
            m_accelPoint1Time = point.x;
            m_accelPoint1Speed = point.y;
            break;
        case 1:
            m_accelPoint2Time = point.x;
            m_accelPoint2Speed = point.y;
            break;
        case 2:
            m_timeToTopSpeed = point.x;
            m_topSpeed = point.y;
            break;
        default:
            DebugUtils::LogError(this, fmt::format("Invalid acceleration point index {}", index),
                                 "DefaultColumnMethod");
            throw DataImportException(
                "The amount of acceleration points is either below 0 or greater than 3 - expecting a value in between "
                "0 - 3");
    }
}

void CardData::SetPerformanceFingerPrintModifier(std::string_view state, std::string_view surface,
                                                 std::string_view cell) {
    // The states as the headers spell them, which differs from the enumerators for "Acc.". They
    // are compared exactly, while the surface is found in any case.
    static constexpr std::pair<std::string_view, DrivingState> kStates[] = {{"Acc.", DrivingState::Accelerating},
                                                                            {"Braking", DrivingState::Braking},
                                                                            {"Cornering", DrivingState::Cornering}};
    std::optional surfaceIndex = TypeOf<SurfaceType>().ValueOfAnyCase(surface);
    if (!surfaceIndex) {
        throw DataImportException(fmt::format("'{}' is no surface", surface));
    }
    const auto* known = std::ranges::find(kStates, state, &std::pair<std::string_view, DrivingState>::first);
    if (known == std::end(kStates)) {
        // An unknown state is logged and its cell is dropped, whereas an unknown surface throws.
        DebugUtils::LogError(this, fmt::format("Invalid PF drive state: {}", state), "DefaultColumnMethod");
        return;
    }
    // Both enums serve as array indices here, so their values have to stay within the sizes of
    // these arrays when enumerators are added or renumbered.
    m_performanceFingerPrints[static_cast<size_t>(known->second)]
        .m_surfaceModifiers[static_cast<size_t>(*surfaceIndex)] = TypeConverterUtils::StringToFloat(cell, 0);
}

// Fills the car from test data in place of a row, then computes the same figures that
// CardList::SetEntries has computed for the rows of the sheet.
void CardData::SetTestData(const CardTestData& data) {
    m_queryFacts.reset();
    m_model = data.model;
    m_imageName = data.imageName;
    m_manufacturerGuid = data.manufacturer;
    m_year = data.year;
    m_tier = data.tier;
    m_handRating = data.handQuota;
    m_country = data.country;
    m_primaryBodyStyle = data.primaryBodyStyle;
    m_secondaryBodyStyle = data.secondaryBodyStyle;
    m_driveType = data.drive;
    m_tyreType = data.tyreType;
    m_groundClearance = data.groundClearance;
    m_accelPoint1Time = data.zeroTo60Time;
    // The first point is the time from 0 to 60, so its speed is fixed.
    m_accelPoint1Speed = 60;
    m_accelPoint2Time = data.accelPoint2Time;
    m_accelPoint2Speed = data.accelPoint2Speed;
    m_timeToTopSpeed = data.timeToTopSpeed;
    m_topSpeed = data.topSpeed;
    m_60to0distance = data.sixtyTo0Distance;
    // Zero stands for "not given" in CalculateBrakeStats, which then computes the time from the
    // new distance. Without this, the time of the earlier data would be kept.
    m_60to0time = 0;
    m_width = data.width;
    m_height = data.height;
    m_Cd = data.Cd;
    m_handling = data.handling;
    m_mass = data.mass;
    m_hillAbility = data.hillAbility;
    // The test data has one value for each driving state, which is used for every surface.
    m_performanceFingerPrints[static_cast<size_t>(DrivingState::Cornering)].m_surfaceModifiers.fill(data.cornering);
    m_performanceFingerPrints[static_cast<size_t>(DrivingState::Accelerating)].m_surfaceModifiers.fill(
        data.acceleration);
    m_performanceFingerPrints[static_cast<size_t>(DrivingState::Braking)].m_surfaceModifiers.fill(data.braking);
    ComputeFigures();
}

// Needs the measured fields of the car to be filled, and has to run again after any of them
// changes, since the results are stored and not computed on request.
void CardData::ComputeFigures() {
    CalculateBrakeStats();
    // Half the air density times Cd times the frontal area, which is taken as the full rectangle
    // of width and height. Multiplied by the square of the speed, it gives the drag force. A width
    // of 1.8, a height of 1.4 and a Cd of 0.3 give 1.8 × 0.5 × 1.4 × 0.3 × 1.29 ≈ 0.488.
    m_dragMultiplier = m_width * 0.5f * m_height * m_Cd * k_rho;
    MeasuredAcceleration measured{m_accelPoint1Time,     AccelPoint1SpeedMPS(), m_accelPoint2Time,
                                  AccelPoint2SpeedMPS(), m_timeToTopSpeed,      TopSpeedMPS()};
    FittedFactor fitted = CalculateCurveFactorA(measured);
    // A fit that isn't resolved is logged but doesn't stop the import: the A it reached is used
    // below.
    if (!fitted.IsResolved()) {
        DebugUtils::LogError(
            this, fmt::format("CalculateCurveFactorA unable to resolve for {} ({}).", m_model, m_guid.ToString()),
            "CalculateCurveFactorA");
        DebugUtils::LogError(this,
                             fmt::format("    Could only resolve to {} decimal places, after {} iterations.",
                                         fitted.refinements, FittedFactor::kMaxIterations),
                             "CalculateCurveFactorA");
    }
    // The order matters: B is computed from A, and the top speed of the curve from both.
    m_A = fitted.A;
    m_B = CalculateCurveFactorB(m_A, measured);
    m_modelCurveTopSpeed = CalculateModelCurveTopSpeed(m_A, m_B, measured);
}

/// Of the distance and the time to stop from 60 mph, one is computed from the other.
void CardData::CalculateBrakeStats() {
    // Zero means that the value wasn't given. Under steady braking the mean speed is half the
    // initial one, so the distance is time × speed / 2. If the time is zero too, the distance
    // stays zero.
    if (m_60to0distance == 0) {
        m_60to0distance = m_60to0time * kSixtyMilesPerHour * 0.5f;
    }
    if (m_60to0distance == 0) {
        for (std::string_view message : {"Car doesn't have brake distance or time specified!",
                                         "Failed to parse or calculate car's stopping distance!"}) {
            DebugUtils::LogError(this, fmt::format("{} ({}) - {}", m_model, m_guid.ToString(), message));
        }
        // Leaves before the division by the distance, so the deceleration rate keeps its former
        // value.
        return;
    }
    // The same relation solved for the time. A time that was given is kept even if it doesn't
    // agree with the distance.
    if (m_60to0time == 0) {
        m_60to0time = 2 * m_60to0distance / kSixtyMilesPerHour;
    }
    // Depends on the distance alone, so the distance prevails when both were given. A distance of
    // 36 gives 719.4411 / 72 ≈ 9.99, and twice the distance gives half the rate.
    m_brakingDecelerationRate = 719.4411f / (2 * m_60to0distance);
}

}  // namespace gridlane
