// The race simulation: drives one car alone along the track of a race.
#pragma once

#include <vector>

#include "contracts/match/race_types.h"
#include "match/results/server_challenge_result.h"
#include "match/simulation/race_run.h"

namespace gridlane {

/// A point of mass on a track of one-metre places, in 60 steps a second. The same car on the same race always gives
/// the same bits, here and on the server: replays and frozen results rely on them.
///
/// One solver serves one thread, and any number of runs: it keeps its memory between them, so that a run without graphs
/// allocates nothing. The race needs its spline loaded.
class ChallengeResolverHelper {
public:
    /// With the server's figures the car ends with them, and its graphs are stretched to lead there.
    ChallengeStats CalculateChallengeResult(const ChallengeData& challenge, const CardRecord& card,
                                            const ServerChallengeResult::ResultData* serverData, bool recordGraphs);
    /// Another model of engine and driver, for comparing with the one that decides races.
    ChallengeStats CalculateChallengeResult_NewPhysics(const ChallengeData& challenge, const CardRecord& card,
                                                       const ServerChallengeResult::ResultData* serverData,
                                                       bool recordGraphs);
    /// Switches the variants below off.
    void Reset();

    /// On in all races of the game.
    void SetUseModifiedBraking(bool use) { m_rules.useModifiedBraking = use; }
    void SetUseNewBrakingAI(bool use) { m_rules.useNewBrakingAI = use; }
    /// Always records the graphs, and smooths them.
    void SetUseNewBrakingConvolution(bool use) { m_useNewBrakingConvolution = use; }
    static void SmoothGraphs(ChallengeStats& stats);

private:
    void StretchGraphs(const ServerChallengeResult::ResultData& server);
    static void ApplyGraphCorrection(std::vector<float>& graph, float oldValue, float newValue);

    RaceRules m_rules;
    bool m_useNewBrakingConvolution = false;
    RaceCar m_car;
    SpeedLimits m_limits;
    ChallengeStats m_stats;
};

}  // namespace gridlane
