#include "match/simulation/challenge_resolver_helper.h"

#include <cmath>

#include "foundation/log/debug_utils.h"
#include "foundation/maths/samples.h"
#include "match/races/challenge_data.h"

namespace gridlane {

void ChallengeResolverHelper::Reset() {
    m_rules = {};
    m_useNewBrakingConvolution = false;
}

ChallengeStats ChallengeResolverHelper::CalculateChallengeResult(const ChallengeData& challenge, const CardRecord& card,
                                                                 const ServerChallengeResult::ResultData* serverData,
                                                                 bool recordGraphs) {
    bool records = recordGraphs || m_useNewBrakingConvolution;
    m_stats = {};
    m_car.Prepare(card, challenge);
    m_limits.Calculate(challenge, m_car);
    DriveRace(m_rules, challenge, card, m_car, m_limits, records, m_stats);
    if (records) {
        m_stats.m_leanAngles = m_limits.LeanAngles();
    }
    if (m_useNewBrakingConvolution) {
        SmoothGraphs(m_stats);
    }
    if (serverData) {
        if (records) {
            StretchGraphs(*serverData);
        }
        m_stats.TakeServerFigures(*serverData, challenge.m_winCondition);
    }
    return std::move(m_stats);
}

void ChallengeResolverHelper::SmoothGraphs(ChallengeStats& stats) {
    constexpr int kWidth = 10;
    for (std::vector<float>* graph : {&stats.m_speedGraph, &stats.m_distanceGraph, &stats.m_speedOverDistanceGraph}) {
        *graph = Convolve(std::move(*graph), kWidth);
    }
    stats.m_highestSpeedReached = Max(stats.m_speedGraph);
    stats.m_distanceTravelled = Max(stats.m_distanceGraph);
}

void ChallengeResolverHelper::ApplyGraphCorrection(std::vector<float>& graph, float oldValue, float newValue) {
    if (oldValue == 0) {
        DebugUtils::LogErrorFromStatic("Divide by zero! Unable to correct the graph!");
        return;
    }
    for (float& value : graph) {
        value *= newValue / oldValue;
    }
}

void ChallengeResolverHelper::StretchGraphs(const ServerChallengeResult::ResultData& server) {
    constexpr float kTolerance = 0.0001f;
    if (std::abs(m_stats.m_distanceTravelled - server.m_distance) > kTolerance) {
        ApplyGraphCorrection(m_stats.m_distanceGraph, m_stats.m_distanceTravelled, server.m_distance);
    }
    if (float highest = m_stats.m_highestSpeedReached; std::abs(highest - server.m_speed) > kTolerance) {
        ApplyGraphCorrection(m_stats.m_speedGraph, highest, server.m_speed);
        ApplyGraphCorrection(m_stats.m_speedOverDistanceGraph, highest, server.m_speed);
    }
    if (std::abs(m_stats.m_timeTaken - server.m_time) > kTolerance) {
        auto steps = static_cast<int>(std::lrint(std::min(server.m_time, RaceRules::kLongestRace) / RaceRules::k_dt));
        auto stretch = [steps](auto& graph) { graph = Resample(std::move(graph), steps); };
        stretch(m_stats.m_speedGraph);
        stretch(m_stats.m_distanceGraph);
        stretch(m_stats.m_leanAngles);
        stretch(m_stats.m_isBraking);
        stretch(m_stats.m_isCoasting);
        stretch(m_stats.m_isTractionLimited);
    }
}

void ChallengeStats::TakeServerFigures(const ServerChallengeResult::ResultData& server, WinCondition winCondition) {
    m_highestSpeedReached = server.m_speed;
    m_distanceTravelled = server.m_distance;
    m_timeTaken = server.m_time;
    m_DNF = server.m_isDNF;
    if (winCondition == WinCondition::TopSpeedAcrossFinishLine) {
        m_finalSpeed = server.m_speed;
    }
}

}  // namespace gridlane
