/*
 * Answers what the game asks of a car from the fields of its row: names, pictures, prices, the
 * performance curve, traction and the block of numbers for the graphics card. Makers, tiers, tyres
 * and drives are looked up in their design tables at each call, and only the query facts are kept.
 * A missing row is treated by its weight: a missing tier throws, while a missing maker or tyre is
 * logged and replaced by a neutral answer.
 */
#include "cards/card_data.h"

#include <algorithm>

#include "cards/query/car_query_facts.h"
#include "cards/tables/card_grip_tables.h"
#include "cards/tables/card_manufacturer_list.h"
#include "cards/tables/card_tier_list.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/color_hex.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(CardData)

namespace {

// In metres.
constexpr float kVeryLowRideHeight = 0.09f;
constexpr float k_lowRideHeight = 0.113f;
constexpr float k_mediumRideHeight = 0.12f;
constexpr float k_highRideHeight = 0.295f;

// These hold while the table of the drives isn't loaded.
constexpr float k_tractionBonusFWD = 0;
constexpr float k_tractionBonusRWD = 0.05f;
constexpr float k_tractionBonus4WD = 0.2f;

constexpr const char* k_defaultImageNameCARD = "MissingCarImage_CARD";
constexpr const char* k_defaultImageNameBLUR = "MissingCarImage_BLUR";
constexpr const char* k_defaultImageNameThumb = "MissingCarImage_Thumb";

}  // namespace

std::string CardData::Name() const {
    return ManufacturerDisplayName() + " " + m_model;
}

std::string CardData::FullDisplayName() const {
    return fmt::format("{} {} {}", ManufacturerDisplayName(), m_model, m_year);
}

std::string CardData::FullDisplayNameYearInBrackets() const {
    return fmt::format("{} {} ({})", ManufacturerDisplayName(), m_model, m_year);
}

std::string CardData::ToString() const {
    return fmt::format("CarData - {} - {}", FullDisplayName(), m_guid.ToString());
}

const CardManufacturerData* CardData::Manufacturer() const {
    auto* makers = DesignTable<CardManufacturerList>();
    // A table that isn't loaded ends like an unknown GUID: an error in the log and null. Callers
    // must check the result.
    const CardManufacturerData* maker = makers ? makers->GetEntryByGuid(m_manufacturerGuid) : nullptr;
    if (!maker) {
        DebugUtils::LogError(
            this, fmt::format("CardManufacturerData GUID {} does not exist!", m_manufacturerGuid.ToString()));
    }
    return maker;
}

std::string CardData::ManufacturerName() const {
    const CardManufacturerData* maker = Manufacturer();
    return maker ? maker->Name() : "N/A";
}

std::string CardData::ManufacturerDisplayName() const {
    // The name written for this car wins, and then the maker isn't looked up at all, so a missing
    // one isn't logged here.
    return m_manufacturerDisplayName.empty() ? ManufacturerName() : m_manufacturerDisplayName;
}

Color CardData::Color() const {
    return ColorHex(m_modelColorString);
}

std::string CardData::Description() const {
    return Localisation::Localise(m_description);
}

float CardData::RideHeight() const {
    switch (m_groundClearance) {
        case GroundClearanceType::VeryLow:
            return kVeryLowRideHeight;
        case GroundClearanceType::Low:
            return k_lowRideHeight;
        case GroundClearanceType::Medium:
            return k_mediumRideHeight;
        case GroundClearanceType::High:
            return k_highRideHeight;
        default:
            DebugUtils::LogError(this, "Unexpected GroundClearanceType value");
            // An unexpected value gets the medium height, so the caller still has a usable length.
            return k_mediumRideHeight;
    }
}

bool CardData::IsOpenTopBody() const {
    auto isOpenTopBodyStyle = [](BodyStyleType style) {
        return style == BodyStyleType::Convertible || style == BodyStyleType::Roadster ||
               style == BodyStyleType::Cabriolet;
    };
    return isOpenTopBodyStyle(m_primaryBodyStyle) || isOpenTopBodyStyle(m_secondaryBodyStyle);
}

const CarQueryFacts& CardData::WorkOutQueryFacts() const {
    // QueryFacts() comes here only while the pointer is null. Another call would replace the
    // object, and references handed out earlier could dangle. The method is const, so the member
    // is mutable.
    m_queryFacts = std::make_shared<CarQueryFacts>(*this);
    return *m_queryFacts;
}

const CardTierData& CardData::TierData() const {
    auto* tiers = DesignTable<CardTierList>();
    const CardTierData* tier = tiers ? tiers->GetTierData(m_tier) : nullptr;
    if (!tier) {
        // Throwing lets this return a reference, and the getters of prices and times below need no
        // check of their own.
        throw std::out_of_range(fmt::format("The tier {} of {} has no row", m_tier, m_model));
    }
    return *tier;
}

int CardData::SaleValue() const {
    return TierData().SaleValue();
}
int CardData::ServiceCashCost() const {
    return TierData().ServiceCashCost();
}
int CardData::ServiceGoldCost() const {
    return TierData().ServiceGoldCost();
}
int CardData::ServiceInterval() const {
    return TierData().ServiceInterval();
}

std::string CardData::GetCardImagePath() const {
    // The suffix is part of the picture's name: "Roadster_1998" gives "Roadster_1998_CARD". With
    // the default image set, m_imageName is ignored.
    return m_useDefaultImage ? k_defaultImageNameCARD : m_imageName + "_CARD";
}

std::string CardData::GetCardThumbnailPath() const {
    return m_useDefaultImage ? k_defaultImageNameThumb : m_imageName + "_Thumb";
}

std::string CardData::GetCardBlurImagePath() const {
    return m_useDefaultImage ? k_defaultImageNameBLUR : m_imageName + "_BLUR";
}

std::string CardData::GetCardManufacturerImagePath() const {
    // A car with its own maker's name also has its own badge, named after it: "Old Motor Works"
    // becomes "Old_Motor_Works". Otherwise the maker's row names the picture, and without a maker
    // the result is empty.
    if (m_manufacturerDisplayName.empty()) {
        const CardManufacturerData* maker = Manufacturer();
        return maker ? maker->ImageName() : "";
    }
    std::string path = m_manufacturerDisplayName;
    std::ranges::replace(path, ' ', '_');
    return path;
}

PerformanceCurve CardData::Curve() const {
    // The corrections are added, not multiplied, so 0 leaves the curve alone. The one for the top
    // speed is in metres per second like the figure it changes, while TopSpeedMPS() converts the
    // sheet's miles per hour.
    return {m_A + m_curveFactorModifierA, m_B + m_curveFactorModifierB,
            m_modelCurveTopSpeed + m_curveFactorModifierTopSpeed, m_timeToTopSpeed, TopSpeedMPS()};
}

PerformanceCurve CardData::CurveWithEngine(float engineFraction) const {
    // Fractions outside 0 to 1 are clamped, so an engine can't pass the car's limit or fall below
    // the bare car.
    float f = std::clamp(engineFraction, 0.f, 1.f);
    PerformanceCurve curve = Curve();
    // The limits are taken from the corrected curve before it changes. A and V can at most double,
    // while B can only shrink, down to 0 at 100 percent.
    float maxA = curve.A * std::clamp(1 + m_maxUpgradePercentCurveFactorA / 100, 0.f, 2.f);
    float maxB = curve.B * std::clamp(1 - m_maxUpgradePercentCurveFactorB / 100, 0.f, 1.f);
    float maxV = curve.V * std::clamp(1 + m_maxUpgradePercentTopSpeed / 100, 0.f, 2.f);
    // Each figure moves in a straight line to its limit. With A = 10, a limit of 100 percent and f
    // = 0.5, maxA is 20 and A becomes 15. With V = 50 and 10 percent, maxV is 55 and V becomes
    // 52.5.
    curve.A += f * (maxA - curve.A);
    curve.B += f * (maxB - curve.B);
    curve.V += f * (maxV - curve.V);
    return curve;
}

float CardData::ZeroTo60Time() const {
    // The curve is asked only when the car is faster than 60 mph. One that tops out at 55 mph
    // after 20 s answers 20.
    return TopSpeedMPS() <= kSixtyMilesPerHour ? m_timeToTopSpeed
                                               : Curve().GetModelCurveTimeFromSpeed(kSixtyMilesPerHour);
}

float CardData::GetAccelerationAdvantage() const {
    // A loaded table decides alone; the constants are used only without it.
    if (auto* table = DesignTable<CardDriveTractionList>()) {
        return table->GetDriveTractionBonus(m_driveType);
    }
    switch (m_driveType) {
        case DriveType::FWD:
            return k_tractionBonusFWD;
        case DriveType::RWD:
            return k_tractionBonusRWD;
        case DriveType::FourWD:
            return k_tractionBonus4WD;
        default:
            DebugUtils::LogError(this, "Unknown DriveType for car: " + ToText(m_driveType));
            return 0;
    }
}

float CardData::GetAccelerationTractionModifier(SurfaceType surface) const {
    auto* table = DesignTable<CardTyreAccelerationTractionDataList>();
    // The row depends on the tyre and the drive together, whereas braking below looks at the tyre
    // only.
    const auto* tyre = table ? table->GetCardTyreAcceerationData(m_tyreType, m_driveType) : nullptr;
    if (!tyre) {
        DebugUtils::LogError(this, fmt::format("Couldn't find tyre data for car tyre: {} and drivetrain: {}",
                                               m_tyreType, ToText(m_driveType)));
        // 1 leaves the acceleration as it is; the fingerprint is skipped too.
        return 1;
    }
    // The tyre's grip and the car's own factor multiply: 0.8 and 1.1 give 0.88.
    return tyre->GetFrictionCoefficient(surface) *
           GetPerformanceFingerprintModifier(DrivingState::Accelerating, surface);
}

float CardData::GetBrakingTractionModifier(SurfaceType surface) const {
    auto* table = DesignTable<CardTyreList>();
    const CardTyreData* tyre = table ? table->GetCardTyreData(m_tyreType) : nullptr;
    if (!tyre) {
        DebugUtils::LogError(this, "Couldn't find tyre data for car tyre: " + m_tyreType);
        return 1;
    }
    return tyre->GetFrictionCoefficient(surface) * GetPerformanceFingerprintModifier(DrivingState::Braking, surface);
}

float CardData::GetPerformanceFingerprintModifier(DrivingState state, SurfaceType surface) const {
    auto index = static_cast<size_t>(state);
    // A state outside the array, even a negative one, which the cast makes huge, gives the neutral
    // 1. The surface isn't checked and must be a valid index.
    return index < m_performanceFingerPrints.size() ? m_performanceFingerPrints[index].GetSurfaceModifier(surface) : 1;
}

std::array<float, 28> CardData::GetGPUData() const {
    // A tyre's position here is the number that the shader receives, 7 for "Slicks", so the order
    // must stay in step with it.
    static constexpr std::string_view kTyres[] = {"HiPerformance", "Offroad",  "Tourism", "Drag",
                                                  "Truck",         "StockCar", "Formula", "Slicks"};
    const auto* tyre = std::ranges::find(kTyres, m_tyreType);
    // An unknown tyre is sent as 0, the same number as "HiPerformance", and nothing is logged.
    float tyreIndex = tyre == std::end(kTyres) ? 0 : static_cast<float>(tyre - kTyres);
    auto onWetAsphalt = [this](DrivingState state) {
        return GetPerformanceFingerprintModifier(state, SurfaceType::AsphaltWet);
    };
    // The shader knows the figures by position alone. Leaving one out would still compile: the
    // later ones would move up and the last would be 0. A car without a speed limiter sends 5000,
    // a limit too high to matter. A, B and the curve's top speed go without the corrections that
    // Curve() adds, and of the fingerprints only those for wet asphalt are sent.
    return {tyreIndex,
            static_cast<float>(m_driveType),
            m_60to0distance,
            m_60to0time,
            m_handling,
            m_agility,
            m_mass,
            m_horsepower,
            static_cast<float>(m_groundClearance),
            m_width,
            m_height,
            m_Cd,
            m_speedLimiter <= 0 ? 5000 : m_speedLimiter,
            m_hillAbility,
            m_dragMultiplier,
            m_accelPoint1Time,
            m_accelPoint1Speed,
            m_accelPoint2Time,
            m_accelPoint2Speed,
            m_timeToTopSpeed,
            m_topSpeed,
            m_brakingDecelerationRate,
            m_A,
            m_B,
            m_modelCurveTopSpeed,
            onWetAsphalt(DrivingState::Accelerating),
            onWetAsphalt(DrivingState::Braking),
            onWetAsphalt(DrivingState::Cornering)};
}

}  // namespace gridlane
