// One run of one car, step by step.
#pragma once

#include "match/simulation/challenge_stats.h"
#include "match/simulation/speed_limits.h"

namespace gridlane {

struct RaceRules {
    static constexpr int k_simFPS = 60;
    static constexpr float k_dt = 1 / 60.f;         // seconds for each step
    static constexpr float kLongestRace = 20 * 60;  // for a looping track that nothing ends

    bool useModifiedBraking = false;  // brakes down to a limit exactly, not below it
    bool useNewBrakingAI = false;     // slows down by the limits just ahead, without planning
    bool useNewPhysics = false;       // so does this; an upgraded engine has a curve of its own
};

/// The engine pulls as far as the tyres hold, and a driver looks ahead, brakes, or lifts off where braking isn't
/// possible.
void DriveRace(const RaceRules& rules, const ChallengeData& challenge, const CardRecord& card, const RaceCar& car,
               const SpeedLimits& limits, bool records, ChallengeStats& stats);

}  // namespace gridlane
