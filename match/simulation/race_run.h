// Drives one car through one race, step by step.
#pragma once

#include "match/simulation/challenge_stats.h"
#include "match/simulation/speed_limits.h"

namespace gridlane {

struct RaceRules {
    static constexpr int k_simFPS = 60;
    static constexpr float k_dt = 1 / 60.f;         // seconds for each step
    static constexpr float kLongestRace = 20 * 60;  // seconds; ends a race on a looping track that nothing else ends

    bool useModifiedBraking = false;  // braking stops exactly at a limit, and not below it
    bool useNewBrakingAI = false;     // the driver reacts to the limits just ahead, and doesn't plan
};

/// The engine pulls as hard as the tyres allow. The driver looks ahead and brakes for limits, or coasts where braking
/// isn't possible.
void DriveRace(const RaceRules& rules, const ChallengeData& challenge, const CardRecord& card, const RaceCar& car,
               const SpeedLimits& limits, bool records, ChallengeStats& stats);

}  // namespace gridlane
