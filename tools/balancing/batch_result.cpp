/*
 * Ranks cars within each race and then over all races. Add regroups the results by challenge and
 * passes each race to AddRace, which sorts and numbers its cars. RankOverall then adds up these
 * ranks over all of m_batchData, so races from earlier calls count again, and widens the lowest
 * and highest figures by way of the table in Figures.
 */
#include "tools/balancing/batch_result.h"

#include <algorithm>
#include <unordered_map>

#include "cards/card_record.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_resolver.h"
#include "tools/balancing/main_data_processor.h"

namespace gridlane {

const std::vector<BatchResult::Figure>& BatchResult::Figures() {
    // In metres per second: 100 times 0.44704.
    constexpr float k100MilesPerHour = 44.704f;
    using B = BatchResult;
    static const std::vector<Figure> figures{
        {"Drive Type", &B::m_minDriveType, &B::m_maxDriveType,
         [](const CardRecord& card) { return static_cast<float>(card.DriveTractionType()); }},
        {"0-60", &B::m_min0to60, &B::m_max0to60, [](const CardRecord& card) { return card.ZeroTo60Time(); }},
        {"0-100", &B::m_min0to100, &B::m_max0to100,
         [](const CardRecord& card) { return card.CardData().Curve().GetModelCurveTimeFromSpeed(k100MilesPerHour); }},
        {"Top Speed", &B::m_minTopSpeed, &B::m_maxTopSpeed, [](const CardRecord& card) { return card.TopSpeed(); }},
        {"Braking", &B::m_minBraking, &B::m_maxBraking,
         [](const CardRecord& card) { return card.BrakingDecelerationRate(); }},
        {"Handling", &B::m_minHandling, &B::m_maxHandling, [](const CardRecord& card) { return card.Handling(); }},
        {"Mass", &B::m_minMass, &B::m_maxMass, [](const CardRecord& card) { return card.Mass(); }}};
    return figures;
}

float BatchResult::Figure::Share(const BatchResult& batch, const CardRecord& card) const {
    float range = batch.*max - batch.*min;
    // Without a spread, as with a single car, the share is 0 instead of a division by zero.
    // Between top speeds of 120 and 200, a card with 160 gets 0.5.
    return range > 0 ? (of(card) - batch.*min) / range : 0;
}

void BatchResult::Add(const OutputData& results) {
    for (const OutputDataResultDataSet& set : results.outputResultsDataSet) {
        for (const GUID& challenge : set.challenges) {
            ChallengeResults race;
            for (const CarChallengeResultDataSet& car : set.challengeCarResultsDataSet.at(challenge)) {
                // The cars here share one challenge, so it does not matter which of them sets it
                // last.
                race.m_challenge = car.challengeData;
                for (const ChallengeResultDataSet& variant : car.challengeResultDataSet) {
                    race.m_carStats.push_back({variant.cardRecord, variant.challengeResult});
                }
            }
            AddRace(std::move(race));
        }
    }
    RankOverall();
}

void BatchResult::AddRace(ChallengeResults race) {
    if (race.m_carStats.empty()) {
        return;
    }
    // Cars between which there is no winner keep the order in which they came in, yet still get
    // different ranks.
    std::ranges::stable_sort(race.m_carStats, [&race](const CarPerformanceStats& a, const CarPerformanceStats& b) {
        return ChallengeResolver::FindWinner(*race.m_challenge, a.m_stats, b.m_stats) == ChallengeWinner::Car1;
    });
    int rank = 0;
    for (CarPerformanceStats& car : race.m_carStats) {
        car.m_rank = ++rank;
    }
    m_batchData.push_back(std::move(race));
}

void BatchResult::RankOverall() {
    std::unordered_map<std::shared_ptr<CardRecord>, int> sums;
    m_finalRanks.clear();
    for (const ChallengeResults& race : m_batchData) {
        for (const CarPerformanceStats& car : race.m_carStats) {
            // True just the first time a car turns up, so it is listed once. Cars are told apart
            // by the pointer to their record, not by its contents.
            if (sums.try_emplace(car.m_car).second) {
                m_finalRanks.push_back({car.m_car});
            }
            sums[car.m_car] += car.m_rank;
        }
    }
    // The lowest sum comes first: ranks 1 and 3 make 4 and beat 2 and 3, which make 5.
    std::ranges::stable_sort(m_finalRanks, {}, [&sums](const CarPerformanceStats& car) { return sums[car.m_car]; });
    int rank = 0;
    for (CarPerformanceStats& car : m_finalRanks) {
        car.m_rank = ++rank;
        for (const Figure& figure : Figures()) {
            this->*figure.min = std::min(this->*figure.min, figure.of(*car.m_car));
            this->*figure.max = std::max(this->*figure.max, figure.of(*car.m_car));
        }
    }
}

}  // namespace gridlane
