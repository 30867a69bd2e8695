/*
 * Holds the outcome of a race for two cars and prepares their graphs for drawing. The graph
 * getters differ in the recorded series and in the unit of the x axis; all go through GetCarGraph,
 * which finds the car's figures, to Resample, which stretches the series to the width and scales
 * its values. Callers pass the same maxima for both cars to get curves on a common scale.
 */
#include "match/results/challenge_result.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/debug_utils.h"
#include "match/simulation/race_run.h"

namespace gridlane {

DESCRIBED(ChallengeResult)

ChallengeResult::ChallengeResult(std::shared_ptr<gridlane::ChallengeData> challengeData,
                                 std::shared_ptr<CardRecord> playerCard, std::shared_ptr<CardRecord> opponentCard)
    : m_challengeData(std::move(challengeData)),
      m_playerCard(std::move(playerCard)),
      m_opponentCard(std::move(opponentCard)) {}

// Index 0 is the player's car and 1 the opponent's. Any other index is logged and gives null,
// which GetCarGraph turns into an empty graph.
const ChallengeStats* ChallengeResult::GetCarStats(int carIndex) const {
    if (carIndex != 0 && carIndex != 1) {
        DebugUtils::LogError(this, fmt::format("ChallengeResult.GetCarStats: Car index out of range {}", carIndex));
        return nullptr;
    }
    return carIndex == 0 ? &m_car1Stats : &m_car2Stats;
}

bool ChallengeResult::HasWinnerFinished(float raceSeconds) const {
    // False at any time after a draw, and also when the winner didn't finish.
    auto isHome = [&](ChallengeWinner car, const ChallengeStats& stats) {
        return m_winner == car && !stats.m_DNF && raceSeconds >= stats.m_timeTaken;
    };
    return isHome(ChallengeWinner::Car1, m_car1Stats) || isHome(ChallengeWinner::Car2, m_car2Stats);
}

std::vector<float> ChallengeResult::Resample(std::span<const float> graph, int desiredSamples, float xMax, float yMax) {
    if (graph.empty() || desiredSamples <= 0) {
        return {};
    }
    std::vector<float> samples(static_cast<size_t>(desiredSamples));
    auto last = static_cast<float>(graph.size() - 1);
    for (size_t i = 0; i < samples.size(); ++i) {
        // Spreads the samples over the range from 0 up to, but not including, xMax: 4 samples with
        // an xMax of 8 read positions 0, 2, 4 and 6. A car whose graph ends earlier, say at index
        // 5, repeats its last value from there on.
        float x = std::clamp(static_cast<float>(i) * xMax / static_cast<float>(desiredSamples), 0.f, last);
        auto low = static_cast<size_t>(x);
        // At the last entry both neighbours are the same, so nothing is read past the end.
        size_t high = std::min(low + 1, graph.size() - 1);
        float value = graph[low] + (x - static_cast<float>(low)) * (graph[high] - graph[low]);
        // Values become fractions of yMax, or stay as they are if it is 0.
        samples[i] = yMax == 0 ? value : value / yMax;
    }
    return samples;
}

std::vector<float> ChallengeResult::GetCarGraph(int carIndex, std::vector<float> ChallengeStats::* graph,
                                                int renderWidth, float xMax, float yMax) const {
    const ChallengeStats* stats = GetCarStats(carIndex);
    return stats ? Resample(stats->*graph, renderWidth, xMax, yMax) : std::vector<float>();
}

std::vector<float> ChallengeResult::GetCarSpeedOverTimeGraph(int carIndex, int renderWidth, float longestTime,
                                                             float highestSpeed) const {
    // The series has one entry for each step of the simulation, so seconds are multiplied by the
    // steps per second to get an index.
    return GetCarGraph(carIndex, &ChallengeStats::m_speedGraph, renderWidth, longestTime * RaceRules::k_simFPS,
                       highestSpeed);
}

std::vector<float> ChallengeResult::GetCarDistanceGraph(int carIndex, int renderWidth, float longestTime,
                                                        float longestDistance) const {
    return GetCarGraph(carIndex, &ChallengeStats::m_distanceGraph, renderWidth, longestTime * RaceRules::k_simFPS,
                       longestDistance);
}

std::vector<float> ChallengeResult::GetCarSpeedOverDistanceGraph(int carIndex, int renderWidth, float longestDistance,
                                                                 float highestSpeed) const {
    // Here the distance itself serves as the index, so no conversion is needed.
    return GetCarGraph(carIndex, &ChallengeStats::m_speedOverDistanceGraph, renderWidth, longestDistance, highestSpeed);
}

}  // namespace gridlane
