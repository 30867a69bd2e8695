#include "match/simulation/race_car.h"

#include <cmath>
#include <limits>

#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "cards/physics_constants.h"
#include "cards/tables/card_grip_tables.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_data.h"

namespace gridlane {

namespace {

constexpr float k_hillClimbEaseValue = 0.8f;
constexpr float k_e = 34.725f;  // the force that slows a coasting car, in N for each m/s of its speed

}  // namespace

template <class F>
void SpeedFunction::Fit(float lastSpeed, float beyond, F pointAt) {
    constexpr float kPiecesPerSpeed = 2;
    auto pieces = static_cast<size_t>(std::ceil(std::max(lastSpeed, 1.f) * kPiecesPerSpeed));
    float width = lastSpeed / static_cast<float>(pieces);
    m_lastSpeed = lastSpeed;
    m_beyond = beyond;
    m_piecesPerSpeed = 1 / width;
    m_cubics.resize(pieces + 1);  // one more than needed, in case a speed just below the last one is rounded up to it
    Point from = pointAt(0.f);
    for (size_t i = 0; i < pieces; ++i) {
        Point to = pointAt(static_cast<float>(i + 1) * width);
        float rise = to.value - from.value;
        float slopeFrom = from.slope * width;
        float slopeTo = to.slope * width;
        m_cubics[i] = {from.value, slopeFrom, 3 * rise - 2 * slopeFrom - slopeTo, slopeFrom + slopeTo - 2 * rise};
        from = to;
    }
    m_cubics[pieces] = {from.value, from.slope * width, 0, 0};
}

/// The acceleration of the performance curve, as a function of the speed: a(t(v)) = A V / B (1 - v / V)^(1 + 1 / A).
void RaceCar::FitCurve(const PerformanceCurve& curve, float lastSpeed, float factor) {
    double exponent = 1 / static_cast<double>(curve.A);
    double strongest = static_cast<double>(factor) * curve.A * curve.V / curve.B;
    engine.Fit(lastSpeed, 0, [=](float speed) {
        double rest = std::max(0., 1 - static_cast<double>(speed) / curve.V);
        double slope = strongest * std::pow(rest, exponent);
        return SpeedFunction::Point{static_cast<float>(slope * rest),
                                    static_cast<float>(-slope * (1 + exponent) / curve.V)};
    });
}

void RaceCar::FitBoost(double most) {
    hasBoost = most > 0;
    mostBoost = static_cast<float>(most);
    if (!hasBoost) {
        return;
    }
    boost.Fit(topSpeed + 1, 0, [most](float speed) {
        double v = speed;
        double start = std::exp(-v);
        double air = 1 / (1 + 0.001 * v * v);
        return SpeedFunction::Point{static_cast<float>(most * (1 - start) * air),
                                    static_cast<float>(most * air * (start - (1 - start) * 0.002 * v * air))};
    });
}

void RaceCar::FitEngine(const CardRecord& card) {
    float upgrade = card.EngineUpgradeFraction();
    float gearing = card.GearingUpgradeFraction();
    topSpeed = card.CardData().TopSpeedMPS() *
               (1 + gearing * CardRecord::k_prototypeGearingTopSpeedContribution +
                upgrade * CardRecord::k_prototypeEngineTopSpeedContribution * CardRecord::m_engineTopSpeedMultiplier);
    PerformanceCurve curve = card.CardData().Curve();
    float lastSpeed = std::min(curve.topSpeed, curve.V * (1 - std::pow(1 + curve.T / curve.B, -curve.A)));
    FitCurve(
        curve, lastSpeed,
        card.CardData().Mass() / mass *
            (1 + gearing * CardRecord::k_prototypeGearingTractionContribution +
             upgrade * CardRecord::k_prototypeEngineTractionContribution * CardRecord::m_engineZeroTo60Multiplier));
    FitBoost(static_cast<double>(upgrade) * CardRecord::k_prototypeEngineBoostContribution *
             CardRecord::m_engineTopSpeedMultiplier);
}

void RaceCar::Prepare(const CardRecord& card, const ChallengeData& challenge) {
    const CardData& car = card.CardData();
    const std::string& tyres = card.TyreType();
    mass = card.Mass();
    agility = card.Agility();
    clearance = card.GroundClearance();
    uphillShare = k_hillClimbEaseValue * (1 - std::clamp(card.HillAbility() / 100, 0.f, 1.f));
    drag = card.DragMultiplier() / mass;
    coastingLoss = k_e / mass;
    engineRolling =
        ChallengeData::GetRollingResistanceCoefficient(tyres, SurfaceType::AsphaltDry) * car.Mass() / mass * k_gravity;
    FitEngine(card);
    speedLimiter = card.IsSpeedLimited() ? card.SpeedLimiter() * kMilesPerHour : std::numeric_limits<float>::max();
    topSpeed = std::min(topSpeed, speedLimiter);

    auto* penalties = DesignTable<CardSurfaceTractionList>();
    float lost = 1 - car.GetAccelerationAdvantage();
    surfaces.clear();
    for (SurfaceType surface : challenge.m_surfaces) {
        float penalty = penalties ? penalties->GetSurfaceTractionPenalty(surface) : 0;
        surfaces.push_back(
            {.drive = k_gravity * car.GetAccelerationTractionModifier(surface),
             .traction = 1 - lost * penalty,
             .rollingResistance = k_gravity * ChallengeData::GetRollingResistanceCoefficient(tyres, surface),
             .braking = car.GetBrakingTractionModifier(surface) * card.BrakingDecelerationRate(),
             .cornering = CardRecordUtils::GetRadiusToSpeedSquaredScalar(
                 card, surface, ChallengeData::GetFrictionCoefficient(tyres, surface))});
    }
}

}  // namespace gridlane
