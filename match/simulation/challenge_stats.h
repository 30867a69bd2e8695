// How one car has done in one race.
#pragma once

#include <vector>

#include "contracts/match/race_types.h"
#include "match/results/server_challenge_result.h"

namespace gridlane {

/// Speeds in m/s, times in seconds, distances in metres. The graphs are empty unless the run was recorded.
struct ChallengeStats {
    int m_score = 0;
    float m_highestSpeedReached = 0;
    float m_distanceTravelled = 0;
    float m_timeTaken = 0;
    float m_finalSpeed = 0;
    bool m_DNF = false;  // did not finish
    float m_DNFTime = 0;
    bool m_DNFDeadStop = false;  // the car has stopped at something that it can't pass

    // These have one value for each step of the simulation.
    std::vector<float> m_speedGraph{};
    std::vector<float> m_distanceGraph{};
    std::vector<bool> m_isBraking{};
    std::vector<bool> m_isCoasting{};
    std::vector<bool> m_isTractionLimited{};  // the tyres couldn't transmit all of the engine's force
    // These have one value for each metre.
    std::vector<float> m_speedOverDistanceGraph{};
    std::vector<float> m_leanAngles{};

    /// Replaces the computed figures by the server's, which always count.
    void TakeServerFigures(const ServerChallengeResult::ResultData& server, WinCondition winCondition);
};

}  // namespace gridlane
