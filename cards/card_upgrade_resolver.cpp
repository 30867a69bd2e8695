#include "cards/card_upgrade_resolver.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <unordered_map>

#include "cards/card_record.h"
#include "cards/tables/card_grip_tables.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

namespace {

constexpr float kGravity = 9.81f;
constexpr float kStep = 1 / 60.f;  // seconds

/// All that a run depends on, in numbers, so that a run can be found again by them. Masses in kilograms, speeds in m/s.
struct StraightLineRun {
    PerformanceCurve curve;
    float mass;
    float carMass;  // without upgrades
    float engine;   // upgrade fraction
    float drag;
    float traction;  // the share of the drive force that reaches the road
    float gripLimit;
    float rollingResistance;
    float carRollingResistance;
    float driveFactor;
    float topSpeed;

    using Key = std::array<uint32_t, 15>;

    std::optional<CardUpgradeResult> Drive() const;
    float Acceleration(float speed) const;
};

float StraightLineRun::Acceleration(float speed) const {
    float carAcceleration = curve.GetAccelerationAtSpeed(speed);
    float dragForce = drag * speed * speed;
    float driveForce = traction * (carRollingResistance + dragForce + carMass * carAcceleration * driveFactor);
    float acceleration = (std::min(driveForce, gripLimit) - dragForce - rollingResistance) / mass;
    if (engine > 0) {
        acceleration += std::max(0.f, (1 - std::exp(-speed)) / (1 + 0.001f * speed * speed) *
                                          CardRecord::k_prototypeEngineBoostContribution * engine *
                                          CardRecord::m_engineTopSpeedMultiplier);
    }
    return acceleration;
}

/// None when the car can't move.
std::optional<CardUpgradeResult> StraightLineRun::Drive() const {
    constexpr float k70MilesPerHour = 31.2928f;
    constexpr float k100MilesPerHour = 44.704f;
    constexpr float kMilesPerHourInOneMPS = 2.23694f;

    float time60 = 0;
    float time70 = 0;
    float time100 = 0;
    float bestSpeed = 0;
    CardUpgradeResult result;
    float speed = 0;
    bool isSteady = false;  // the speed depends on the last one only: once it stands still, it does so for good
    for (float t = 0; t < CardUpgradeResolver::k_longestAccelerationTime; t += kStep) {
        if (!isSteady) {
            float acceleration = Acceleration(speed);
            if (!(acceleration >= -0.0001f)) {
                return std::nullopt;
            }
            float next = std::min(speed + acceleration * kStep, topSpeed);
            isSteady = next == speed;
            speed = next;
        }
        if (speed > bestSpeed) {
            bestSpeed = speed;
            result.m_timeToTopSpeed = t;
        }
        if (time60 == 0 && speed >= kSixtyMilesPerHour) {
            time60 = t;
        } else if (time70 == 0 && speed >= k70MilesPerHour) {
            time70 = t;
        } else if (time100 == 0 && speed >= k100MilesPerHour) {
            time100 = t;
        }
        result.m_distanceTravelledMetres += speed * kStep;
    }
    result.m_topSpeedMPH = bestSpeed * kMilesPerHourInOneMPS;
    result.m_0to60time = time60;
    result.m_0toAccelPoint2time = time100 != 0 ? time100 : time70;
    result.m_accelPoint2MPH = time100 != 0 ? 100.f : time70 != 0 ? 70.f : 0.f;
    return result;
}

struct KeyHash {
    size_t operator()(const StraightLineRun::Key& key) const {
        size_t hash = 0;
        for (uint32_t word : key) {
            hash = (hash ^ word) * 0x9E3779B97F4A7C15ull;
            hash ^= hash >> 32;
        }
        return hash;
    }
};

}  // namespace

std::optional<CardUpgradeResult> CardUpgradeResolver::CalculateUpgradeResult(const CardRecord& card,
                                                                             SurfaceType surface) {
    return CalculateUpgradeResult(card.CardData(), card.TyreType(), card.EngineUpgradeFraction(),
                                  card.WeightUpgradeFraction(), surface);
}

std::optional<CardUpgradeResult> CardUpgradeResolver::CalculateUpgradeResult(const CardData& car,
                                                                             const std::string& tyreType,
                                                                             float engineFraction, float weightFraction,
                                                                             SurfaceType surface) {
    auto* tyres = DesignTable<CardTyreList>();
    const CardTyreData* tyre = tyres ? tyres->GetCardTyreData(tyreType) : nullptr;
    if (!tyre) {
        DebugUtils::LogErrorFromStatic("Couldn't find tyre data for car tyre: " + tyreType);
        return std::nullopt;
    }
    auto* surfaces = DesignTable<CardSurfaceTractionList>();
    float penalty = surfaces ? surfaces->GetSurfaceTractionPenalty(SurfaceType::AsphaltDry) : 0;
    float mass = car.Mass() * (1 + weightFraction);
    float topSpeed = car.TopSpeedMPS() * (1 + engineFraction * CardRecord::k_prototypeEngineTopSpeedContribution *
                                                  CardRecord::m_engineTopSpeedMultiplier);
    StraightLineRun run{
        .curve = car.Curve(),
        .mass = mass,
        .carMass = car.Mass(),
        .engine = engineFraction,
        .drag = car.DragMultiplier(),
        .traction = 1 - penalty * (1 - car.GetAccelerationAdvantage()),
        .gripLimit = mass * kGravity * car.GetAccelerationTractionModifier(surface),
        .rollingResistance = mass * kGravity * tyre->GetRollingResistanceCoefficient(surface),
        .carRollingResistance = tyre->GetRollingResistanceCoefficient(SurfaceType::AsphaltDry) * car.Mass() * kGravity,
        .driveFactor = 1 + engineFraction * CardRecord::k_prototypeEngineTractionContribution *
                               CardRecord::m_engineZeroTo60Multiplier,
        .topSpeed = car.SpeedLimiter() > 0 ? std::min(topSpeed, car.SpeedLimiter() * kMilesPerHour) : topSpeed};

    // One for each thread: batch tools compute cards on many.
    thread_local std::unordered_map<StraightLineRun::Key, CardUpgradeResult, KeyHash> results;
    auto [at, isNew] = results.try_emplace(std::bit_cast<StraightLineRun::Key>(run));
    if (isNew) {
        if (std::optional<CardUpgradeResult> result = run.Drive()) {
            at->second = *result;
        } else {
            DebugUtils::LogErrorFromStatic("CardUpgradeResolver: Upgraded car acceleration is negative!");
        }
    }
    return at->second;
}

}  // namespace gridlane
