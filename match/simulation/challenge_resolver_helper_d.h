// The race simulation in double precision, at half the rate, with a simpler car.
#pragma once

#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {

/// To compare with the game's own, which is what decides races. It knows no server figures.
class ChallengeResolverHelper_D {
public:
    static constexpr int k_simFPS = 30;

    ChallengeStats CalculateChallengeResult(const ChallengeData& challenge, const CardRecord& card, bool recordGraphs);

    void SetUseNewBrakingAI(bool use) { m_useNewBrakingAI = use; }
    /// Records, and smooths what was recorded.
    void SetUseNewBrakingConvolution(bool use) { m_useNewBrakingConvolution = use; }

private:
    bool m_useNewBrakingAI = false;
    bool m_useNewBrakingConvolution = false;
    RaceCar m_car;
    SpeedLimits m_limits;
};

}  // namespace gridlane
