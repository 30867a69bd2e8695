// How good each car is on each race, and on all races together.
#pragma once

#include <memory>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/core/date_time.h"
#include "engine/program/clock.h"
#include "match/simulation/challenge_stats.h"

namespace gridlane {

class ChallengeData;
struct OutputData;

struct BatchResult {
    struct CarPerformanceStats {
        std::shared_ptr<CardRecord> m_car{};
        ChallengeStats m_stats{};
        int m_rank = 0;  // 1 for the best
    };
    struct ChallengeResults {
        std::shared_ptr<ChallengeData> m_challenge{};
        std::vector<CarPerformanceStats> m_carStats{};  // the best first
    };

    void Add(const OutputData& results);

    std::vector<ChallengeResults> m_batchData{};
    std::vector<CarPerformanceStats> m_finalRanks{};  // sorted by the sum of a car's ranks; without stats
    DateTime m_startTime = Clock::UtcNow();

    // The lowest and highest figures of all cars.
    float m_minDriveType = 9999;
    float m_maxDriveType = 0;
    float m_min0to60 = 9999;  // seconds
    float m_max0to60 = 0;
    float m_min0to100 = 9999;  // seconds
    float m_max0to100 = 0;
    float m_minTopSpeed = 9999;  // miles per hour
    float m_maxTopSpeed = 0;
    float m_minBraking = 9999;  // m/s²
    float m_maxBraking = 0;
    float m_minHandling = 9999;
    float m_maxHandling = 0;
    float m_minMass = 9999;  // kg
    float m_maxMass = 0;

    /// One of the figures above.
    struct Figure {
        const char* name;
        float BatchResult::* min;
        float BatchResult::* max;
        float (*of)(const CardRecord& card);

        /// Where the card lies between the lowest of all cars (0) and the highest (1).
        float Share(const BatchResult& batch, const CardRecord& card) const;
    };
    static const std::vector<Figure>& Figures();

private:
    void AddRace(ChallengeResults race);
    void RankOverall();
};

}  // namespace gridlane
