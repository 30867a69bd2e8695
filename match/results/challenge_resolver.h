// Races two cards against each other, and works out who has won and by how many points.
#pragma once

#include <memory>

#include "match/results/challenge_result.h"
#include "match/results/server_challenge_result.h"
#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {

class ChallengeResolver : public Object {
    DESCRIBE(ChallengeResolver, Object)
public:
    static constexpr int k_pointsLossForDNF = 250;
    static constexpr int k_challengeScoreMultiplier = 10;  // points for each percent
    static constexpr int k_minScoreDifference = 50;

    /// A match can make its races count more or less than usual.
    void SetMatchScoreMultiplier(float multiplier) { m_matchScoreMultiplier = multiplier; }

    /// Drives the race and records the graphs of both cars. The track must be loaded. If the server has sent figures,
    /// they replace those that are computed here.
    std::shared_ptr<ChallengeResult> ResolveChallenge(const std::shared_ptr<ChallengeData>& challenge,
                                                      const std::shared_ptr<CardRecord>& car1,
                                                      const std::shared_ptr<CardRecord>& car2,
                                                      const ServerChallengeResult* serverChallengeResult);
    /// Drives one car only for its result, as the server does. Loads the track if necessary.
    ServerChallengeResult::ResultData Drive(ChallengeData& challenge, const CardRecord& car);
    ServerChallengeResult Drive(ChallengeData& challenge, const CardRecord& car1, const CardRecord& car2);
    /// Uses the server's figures without driving.
    std::shared_ptr<ChallengeResult> SkipChallenge(const std::shared_ptr<ChallengeData>& challenge,
                                                   const std::shared_ptr<CardRecord>& car1,
                                                   const std::shared_ptr<CardRecord>& car2,
                                                   const ServerChallengeResult& serverChallengeResult);

    /// Compares what the race asks for: the shortest time, the longest distance and so on. A car that doesn't finish
    /// can win only against another that doesn't.
    static ChallengeWinner FindWinner(const ChallengeData& challenge, const ChallengeStats& car1,
                                      const ChallengeStats& car2);
    /// Sets the winner and the scores from the figures of the two cars.
    void DetermineMatchWinner(const ChallengeData& challenge, ChallengeResult& result) const;

    /// The points for the difference between two figures in the current match.
    int CalculateScoreFromStatsDelta(const ChallengeData& challenge, float stat1, float stat2, bool highestStatWins,
                                     float bonusPoints) const;
    /// The same with a given multiplier, the product of those of race and match. It is ignored if it is 0 or less.
    static int CalculateScore(float stat1, float stat2, bool highestStatWins, float multiplier, float bonusPoints);

    /// The figures of the last race as a text for a test screen.
    std::string GetCar1ScoreBreakdownString() const { return GetCarScoreBreakdownString(m_result->m_car1Stats); }
    std::string GetCar2ScoreBreakdownString() const { return GetCarScoreBreakdownString(m_result->m_car2Stats); }

private:
    static std::string GetCarScoreBreakdownString(const ChallengeStats& stats);

    float m_matchScoreMultiplier = 1;
    ChallengeResolverHelper m_carSolver;
    std::shared_ptr<ChallengeResult> m_result = std::make_shared<ChallengeResult>();
};

}  // namespace gridlane
