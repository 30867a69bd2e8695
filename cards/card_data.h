// One car of the game as the designers made it.
#pragma once

#include <array>
#include <string>

#include "cards/performance_curve.h"
#include "contracts/cards/car_types.h"
#include "contracts/match/race_types.h"
#include "engine/core/describe.h"
#include "engine/view/color.h"
#include "foundation/sheets/columns.h"

namespace gridlane {

class CardManufacturerData;
class CardTierData;
struct CarQueryFacts;

/// Factors on a car's figures in one driving state, one for each surface; 1 leaves the figures as they are.
struct PerformanceFingerPrint {
    std::array<float, kNumSurfaceTypes> m_surfaceModifiers = FilledWithOne();

    float GetSurfaceModifier(SurfaceType surface) const { return m_surfaceModifiers[static_cast<size_t>(surface)]; }
    static constexpr std::array<float, kNumSurfaceTypes> FilledWithOne() {
        std::array<float, kNumSurfaceTypes> ones{};
        ones.fill(1);
        return ones;
    }
    MEMBERS(PerformanceFingerPrint, m_surfaceModifiers)
};

/// The figures that development tools give a car that they put together.
struct CardTestData {
    std::string model{};
    std::string imageName{};
    GUID manufacturer{};
    int year = 2000;
    int tier = 1;
    int handQuota = 10;
    CountryType country = CountryType::GreatBritain;
    BodyStyleType primaryBodyStyle = BodyStyleType::Saloon;
    BodyStyleType secondaryBodyStyle = BodyStyleType::None;
    DriveType drive = DriveType::FWD;
    std::string tyreType = "HiPerformance";
    GroundClearanceType groundClearance = GroundClearanceType::Low;
    float zeroTo60Time = 0;
    float accelPoint2Time = 0;
    float accelPoint2Speed = 0;
    float timeToTopSpeed = 0;
    float topSpeed = 0;
    float sixtyTo0Distance = 0;
    float width = 0;
    float height = 0;
    float Cd = 0;
    float handling = 0;
    float mass = 0;
    float hillAbility = 0;
    /// These three factors are the same on every surface.
    float cornering = 1;
    float acceleration = 1;
    float braking = 1;
};

/// The static definition behind all cards of one car: a row of the sheet "Cars", shared by whoever shows or races it.
/// Speeds of the sheet are in miles per hour, times in seconds, lengths in metres, masses in kilograms.
class CardData : public Object {
    DESCRIBE(CardData, Object)
    COLUMNS(CardData, (m_guid), (m_manufacturerGuid), ("Manufacturer Display Name", m_manufacturerDisplayName),
            ("Model", m_model), ("Tier", m_tier), (m_cardType), (m_carType), ("Year", m_year),
            ("Collection", m_collection), (m_country), ("Hand Rating", m_handRating), (m_imageName),
            ("Use Default Image", m_useDefaultImage), ("Tyres", m_tyreType), (m_driveType),
            ("60-0 Distance", m_60to0distance), ("60-0 Time", m_60to0time), ("Grip", m_handling),
            ("Agility", m_agility), ("Mass", m_mass), ("Horsepower", m_horsepower), ("Torque", m_torque),
            (m_groundClearance), ("Width", m_width), ("Height", m_height), ("Cd", m_Cd),
            ("Traction Control", m_tractionControl), ("ABS", m_ABS), (m_enginePosition), (m_primaryBodyStyle),
            (m_secondaryBodyStyle), (m_fuel), (m_engineType), (m_licenceType), ("Seats", m_seats),
            ("Speed Limiter", m_speedLimiter), ("Hill ability", m_hillAbility), ("Description", m_description),
            (m_gameCarModel), ("Model Scale", m_modelScale), (m_modelColorString), (m_tags), (m_dragMultiplier),
            (m_accelPoint1Time), (m_accelPoint1Speed), (m_accelPoint2Time), (m_accelPoint2Speed), (m_timeToTopSpeed),
            (m_topSpeed), (m_brakingDecelerationRate), (m_A), (m_B), (m_modelCurveTopSpeed),
            (m_performanceFingerPrints), ("Curve Factor A Max Upgrade Percent", m_maxUpgradePercentCurveFactorA),
            ("Curve Factor B Max Upgrade Percent", m_maxUpgradePercentCurveFactorB),
            ("Top Speed Max Upgrade Percent", m_maxUpgradePercentTopSpeed),
            ("Curve Factor A Modifier", m_curveFactorModifierA), ("Curve Factor B Modifier", m_curveFactorModifierB),
            ("Curve Factor Top Speed Modifier", m_curveFactorModifierTopSpeed),

            ("Card Type", SetCardType), ("Car Type", SetCarType), ("Country", SetCountry), ("Image Name", SetImageName),
            ("Drive Type", SetDriveType), ("Ground Clearance", SetGroundClearance),
            ("Engine Position", SetEnginePosition), ("Primary Body Style", SetPrimaryBodyStyle),
            ("Secondary Body Style", SetSecondaryBodyStyle), ("Fuel", SetFuelType), ("Engine Type", SetEngineType),
            ("Licence Type", SetLicenceType), ("Game Car Model", SetGameCarModel), ("Color", SetColour),
            ("Tag Names", SetTagNames), ("Tags", SetTags), (DefaultColumnMethod))
public:
    const GUID& Guid() const { return m_guid; }
    const GUID& ManufacturerGuid() const { return m_manufacturerGuid; }
    const std::string& Model() const { return m_model; }
    int Tier() const { return m_tier; }
    CardType Card() const { return m_cardType; }
    CarType Car() const { return m_carType; }
    bool IsPrizeCar() const { return m_cardType == CardType::Prize; }
    int Year() const { return m_year; }
    int Collection() const { return m_collection; }
    CountryType Country() const { return m_country; }
    int HandRating() const { return m_handRating; }
    const std::string& ImageName() const { return m_imageName; }
    bool UseDefaultImage() const { return m_useDefaultImage; }
    const std::string& TyreType() const { return m_tyreType; }
    DriveType DriveTractionType() const { return m_driveType; }
    float SixtyTo0Distance() const { return m_60to0distance; }
    float SixtyTo0Time() const { return m_60to0time; }
    float Handling() const { return m_handling; }
    float Agility() const { return m_agility; }
    float Mass() const { return m_mass; }
    float Horsepower() const { return m_horsepower; }
    float Torque() const { return m_torque; }
    GroundClearanceType GroundClearance() const { return m_groundClearance; }
    float Width() const { return m_width; }
    float Height() const { return m_height; }
    float Cd() const { return m_Cd; }
    bool TractionControl() const { return m_tractionControl; }
    bool ABS() const { return m_ABS; }
    EnginePositionType EnginePosition() const { return m_enginePosition; }
    BodyStyleType PrimaryBody() const { return m_primaryBodyStyle; }
    BodyStyleType SecondaryBody() const { return m_secondaryBodyStyle; }
    FuelType Fuel() const { return m_fuel; }
    EngineType Engine() const { return m_engineType; }
    LicenceType Licence() const { return m_licenceType; }
    int Seats() const { return m_seats; }
    float SpeedLimiter() const { return m_speedLimiter; }  // 0 or less when the car has none
    float HillAbility() const { return m_hillAbility; }    // percent
    const std::string& GameCarModel() const { return m_gameCarModel; }
    float ModelScale() const { return m_modelScale; }
    gridlane::Color Color() const;
    const std::string& Tags() const { return m_tags; }  // a tag bit set as text: "&0x12"

    float AccelPoint1Time() const { return m_accelPoint1Time; }
    float AccelPoint1Speed() const { return m_accelPoint1Speed; }
    float AccelPoint2Time() const { return m_accelPoint2Time; }
    float AccelPoint2Speed() const { return m_accelPoint2Speed; }
    float TimeToTopSpeed() const { return m_timeToTopSpeed; }
    float TopSpeed() const { return m_topSpeed; }
    float AccelPoint1SpeedMPS() const { return m_accelPoint1Speed * kMilesPerHour; }
    float AccelPoint2SpeedMPS() const { return m_accelPoint2Speed * kMilesPerHour; }
    float TopSpeedMPS() const { return m_topSpeed * kMilesPerHour; }
    float BrakingDecelerationRate() const { return m_brakingDecelerationRate; }  // m/s²
    float DragMultiplier() const { return m_dragMultiplier; }

    /// "Maker Model", with the maker's name as it is written for this car.
    std::string Name() const;
    /// "Maker Model 1998".
    std::string FullDisplayName() const;
    /// "Maker Model (1998)".
    std::string FullDisplayNameYearInBrackets() const;
    virtual std::string ToString() const;
    /// Logs an error and returns null when the car's maker doesn't exist.
    const CardManufacturerData* Manufacturer() const;
    /// "N/A" when the car's maker doesn't exist.
    std::string ManufacturerName() const;
    std::string ManufacturerDisplayName() const;
    /// The text in the player's language.
    std::string Description() const;
    float RideHeight() const;  // metres
    /// Whether one of its body styles is a convertible, a roadster or a cabriolet.
    bool IsOpenTopBody() const;
    /// Always false, because only a player's card can be upgraded. It is here since filters ask cars and cards alike.
    bool IsUpgraded() const { return false; }

    /// The facts are worked out when a query first asks for them.
    const CarQueryFacts& QueryFacts() const { return m_queryFacts ? *m_queryFacts : WorkOutQueryFacts(); }

    /// The prices and times of the car's tier.
    const CardTierData& TierData() const;
    int SaleValue() const;
    int ServiceCashCost() const;
    int ServiceGoldCost() const;
    int ServiceInterval() const;

    /// Names of the car's pictures. A car without pictures gets those of the placeholder, the missing car.
    std::string GetCardImagePath() const;
    std::string GetCardThumbnailPath() const;
    std::string GetCardBlurImagePath() const;
    std::string GetCardManufacturerImagePath() const;

    /// The performance curve with the designer's corrections. It is computed by each call, so keep it if you need it
    /// often.
    PerformanceCurve Curve() const;
    /// The curve with an upgraded engine: 0 is the bare car, 1 the car's upgrade limit.
    PerformanceCurve CurveWithEngine(float engineFraction) const;
    /// Seconds from rest to 60 mph. For a car that never gets there, the time to its top speed.
    float ZeroTo60Time() const;

    /// The advantage that the car's kind of drive gives it on slippery ground.
    float GetAccelerationAdvantage() const;
    float GetAccelerationTractionModifier(SurfaceType surface) const;
    float GetBrakingTractionModifier(SurfaceType surface) const;
    float GetPerformanceFingerprintModifier(DrivingState state, SurfaceType surface) const;

    /// How many cards of this car the player keeps in the garage. The deck counts them.
    int GarageKeptInstancesCount() const { return m_garageKeptInstancesCount; }
    void IncrementGarageInstancesCount() const { ++m_garageKeptInstancesCount; }
    void DecrementGarageInstancesCount() const { --m_garageKeptInstancesCount; }
    void ResetGarageInstancesCount() const { m_garageKeptInstancesCount = 0; }

    void SetTestData(const CardTestData& data);
    /// Corrections of the curve that a tool tries out.
    void SetCurveFactorModifierA(float value) { m_curveFactorModifierA = value; }
    void SetCurveFactorModifierB(float value) { m_curveFactorModifierB = value; }
    void SetCurveFactorModifierTopSpeed(float value) { m_curveFactorModifierTopSpeed = value; }

    /// The figures that races on the graphics card need, in the order in which their shader reads them.
    std::array<float, 28> GetGPUData() const;

private:
    friend class CardList;

    void SetCardType(std::string_view cell);
    void SetCarType(std::string_view cell);
    void SetCountry(std::string_view cell);
    void SetImageName(std::string_view cell);
    void SetDriveType(std::string_view cell);
    void SetGroundClearance(std::string_view cell);
    void SetEnginePosition(std::string_view cell);
    void SetPrimaryBodyStyle(std::string_view cell);
    void SetSecondaryBodyStyle(std::string_view cell);
    void SetFuelType(std::string_view cell);
    void SetEngineType(std::string_view cell);
    void SetLicenceType(std::string_view cell);
    void SetGameCarModel(std::string_view cell);
    void SetColour(std::string_view cell);
    void SetTagNames(std::string_view cell);
    void SetTags(std::string_view cell);
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    void SetAccelerationPoint(int index, std::string_view cell);
    void SetPerformanceFingerPrintModifier(std::string_view state, std::string_view surface, std::string_view cell);
    /// Logs the message and throws it, with the advice added.
    [[noreturn]] void Refuse(const std::string& message, std::string_view advice = "",
                             std::string_view method = __builtin_FUNCTION()) const;
    std::string HasUnknown(std::string_view kind, std::string_view cell) const;

    /// Braking, drag and the performance curve, from the figures of the sheet.
    void ComputeFigures();
    void CalculateBrakeStats();
    const CarQueryFacts& WorkOutQueryFacts() const;

    GUID m_guid;
    GUID m_manufacturerGuid;
    std::string m_manufacturerDisplayName;  // empty when the maker's own name is used
    std::string m_model;
    int m_tier = 0;  // 1..7
    CardType m_cardType = CardType::Normal;
    CarType m_carType = CarType::Standard;
    int m_year = 0;
    int m_collection = 0;
    CountryType m_country = CountryType::GreatBritain;
    int m_handRating = 0;
    std::string m_imageName;
    bool m_useDefaultImage = false;
    std::string m_tyreType;
    DriveType m_driveType = DriveType::FWD;
    float m_60to0distance = 0;
    float m_60to0time = 0;
    float m_handling = 0;
    float m_agility = 1;
    float m_mass = 0;
    float m_horsepower = 0;
    float m_torque = 0;
    GroundClearanceType m_groundClearance = GroundClearanceType::Low;
    float m_width = 0;
    float m_height = 0;
    float m_Cd = 0;
    bool m_tractionControl = false;
    bool m_ABS = false;
    EnginePositionType m_enginePosition = EnginePositionType::Front;
    BodyStyleType m_primaryBodyStyle = BodyStyleType::None;
    BodyStyleType m_secondaryBodyStyle = BodyStyleType::None;
    FuelType m_fuel = FuelType::Petrol;
    EngineType m_engineType = EngineType::V4;
    LicenceType m_licenceType = LicenceType::Single;
    int m_seats = 0;
    float m_speedLimiter = 0;
    float m_hillAbility = 0;
    std::string m_description;  // key of the text
    std::string m_gameCarModel;
    float m_modelScale = 1;
    std::string m_modelColorString = "ffffffff";
    std::string m_tags;
    std::optional<std::string> m_tagNames;  // only for checking the tags; empty if the sheet has no such column
    float m_dragMultiplier = 0;
    float m_accelPoint1Time = 0;
    float m_accelPoint1Speed = 0;
    float m_accelPoint2Time = 0;
    float m_accelPoint2Speed = 0;
    float m_timeToTopSpeed = 0;
    float m_topSpeed = 0;
    float m_brakingDecelerationRate = 0;
    float m_A = 0;
    float m_B = 0;
    float m_modelCurveTopSpeed = 0;  // m/s
    std::array<PerformanceFingerPrint, kNumDrivingStates> m_performanceFingerPrints;
    float m_maxUpgradePercentCurveFactorA = 100;
    float m_maxUpgradePercentCurveFactorB = 0;
    float m_maxUpgradePercentTopSpeed = 10;
    float m_curveFactorModifierA = 0;
    float m_curveFactorModifierB = 0;
    float m_curveFactorModifierTopSpeed = 0;
    mutable int m_garageKeptInstancesCount = 0;
    mutable std::shared_ptr<const CarQueryFacts> m_queryFacts;
};

}  // namespace gridlane
