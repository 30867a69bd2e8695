// The race simulation in double precision, with half as many steps and a simpler car.
#pragma once

#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {

/// Only for comparison: races are decided by ChallengeResolverHelper. It can't use figures of the server.
class ChallengeResolverHelper_D {
public:
    static constexpr int k_simFPS = 30;

    ChallengeStats CalculateChallengeResult(const ChallengeData& challenge, const CardRecord& card, bool recordGraphs);

    void SetUseNewBrakingAI(bool use) { m_useNewBrakingAI = use; }
    /// This records the graphs and smooths them.
    void SetUseNewBrakingConvolution(bool use) { m_useNewBrakingConvolution = use; }

private:
    bool m_useNewBrakingAI = false;
    bool m_useNewBrakingConvolution = false;
    RaceCar m_car;
    SpeedLimits m_limits;
};

}  // namespace gridlane
