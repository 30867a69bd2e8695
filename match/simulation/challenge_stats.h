// How one car did in one race.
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
    bool m_DNFDeadStop = false;  // the car stood before something that it can't pass

    // One value for each step of the simulation.
    std::vector<float> m_speedGraph{};
    std::vector<float> m_distanceGraph{};
    std::vector<bool> m_isBraking{};
    std::vector<bool> m_isCoasting{};
    std::vector<bool> m_isTractionLimited{};  // the tyres could not take all of the engine's force
    // One value for each metre.
    std::vector<float> m_speedOverDistanceGraph{};
    std::vector<float> m_leanAngles{};

    /// Its word holds, whatever was computed here.
    void TakeServerFigures(const ServerChallengeResult::ResultData& server, WinCondition winCondition);
};

}  // namespace gridlane
