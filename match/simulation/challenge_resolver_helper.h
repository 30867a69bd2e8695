// The race simulation: drives one car alone along the track of a race.
#pragma once

#include <vector>

#include "contracts/match/race_types.h"
#include "match/results/server_challenge_result.h"
#include "match/simulation/race_run.h"

namespace gridlane {

/// The car is a point mass on a track that is divided into metres, and it moves in 60 steps per second. The same car on
/// the same race always gives exactly the same bits, here and on the server, because replays and stored results depend
/// on it.
///
/// Use one solver per thread. It can drive any number of races and keeps its memory between them, so that a race
/// without graphs allocates nothing. The track must be loaded.
class ChallengeResolverHelper {
public:
    /// If there are figures of the server, the car ends with them, and its graphs are stretched to fit.
    ChallengeStats CalculateChallengeResult(const ChallengeData& challenge, const CardRecord& card,
                                            const ServerChallengeResult::ResultData* serverData, bool recordGraphs);
    /// Switches off the variants below.
    void Reset();

    /// All races of the game are driven with this.
    void SetUseModifiedBraking(bool use) { m_rules.useModifiedBraking = use; }
    void SetUseNewBrakingAI(bool use) { m_rules.useNewBrakingAI = use; }
    /// This always records the graphs, and smooths them.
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
