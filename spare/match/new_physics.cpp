/*
 * Runs a race with an engine fitted anew: Prepare sets up the car, FitEngine then changes its
 * engine figures, and only after that are the speed limits worked out, since they take the
 * finished car.
 */
#include "spare/match/new_physics.h"

#include "cards/card_record.h"
#include "match/simulation/race_run.h"

namespace gridlane {

static void FitEngine(RaceCar& car, const CardRecord& card) {
    constexpr double kWeightBoostContribution = 6;
    float upgrade = card.EngineUpgradeFraction();
    float bare = card.CardData().TopSpeedMPS();
    // With 50 bare, 60 for the full engine and an upgrade of 0.5 this gives 55; the clamp keeps it
    // between the two.
    car.topSpeed = bare + (card.CardData().CurveWithEngine(1).V - bare) * std::clamp(upgrade, 0.f, 1.f);
    PerformanceCurve curve = card.CardData().CurveWithEngine(upgrade);
    car.FitCurve(curve, curve.V, card.CardData().Mass() / car.mass);
    // The sign of the weight fraction doesn't matter: -0.5 and 0.5 both add 3.
    car.FitBoost(kWeightBoostContribution * std::abs(card.WeightUpgradeFraction()) +
                 upgrade * CardRecord::k_prototypeEngineBoostContribution);
    car.topSpeed = std::min(car.topSpeed, car.speedLimiter);
}

ChallengeStats CalculateChallengeResult_NewPhysics(const ChallengeData& challenge, const CardRecord& card) {
    RaceCar car;
    car.Prepare(card, challenge);
    FitEngine(car, card);
    SpeedLimits limits;
    limits.Calculate(challenge, car);
    ChallengeStats stats;
    constexpr bool kRecords = false;
    DriveRace({.useNewBrakingAI = true}, challenge, card, car, limits, kRecords, stats);
    return stats;
}

}  // namespace gridlane
