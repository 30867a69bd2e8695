// Races two cards against each other, and says who won by how much.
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

    /// The match that is being played may count its races more or less than they count by themselves.
    void SetMatchScoreMultiplier(float multiplier) { m_matchScoreMultiplier = multiplier; }

    /// Drives the race and records the graphs of both cars. The race needs its spline loaded. The server's figures, if
    /// there are any, overrule those found here.
    std::shared_ptr<ChallengeResult> ResolveChallenge(const std::shared_ptr<ChallengeData>& challenge,
                                                      const std::shared_ptr<CardRecord>& car1,
                                                      const std::shared_ptr<CardRecord>& car2,
                                                      const ServerChallengeResult* serverChallengeResult);
    /// Drives for the result alone, as the server does. Loads the spline when it must.
    ServerChallengeResult::ResultData Drive(ChallengeData& challenge, const CardRecord& car);
    ServerChallengeResult Drive(ChallengeData& challenge, const CardRecord& car1, const CardRecord& car2);
    /// Takes the server's word without driving.
    std::shared_ptr<ChallengeResult> SkipChallenge(const std::shared_ptr<ChallengeData>& challenge,
                                                   const std::shared_ptr<CardRecord>& car1,
                                                   const std::shared_ptr<CardRecord>& car2,
                                                   const ServerChallengeResult& serverChallengeResult);

    /// By what the race asks for: the least time, the longest way... A car that doesn't finish only wins against
    /// another that doesn't.
    static ChallengeWinner FindWinner(const ChallengeData& challenge, const ChallengeStats& car1,
                                      const ChallengeStats& car2);
    /// Sets winner and scores by the figures of the two cars.
    void DetermineMatchWinner(const ChallengeData& challenge, ChallengeResult& result) const;

    /// What the better of two figures is worth in the match that is being played.
    int CalculateScoreFromStatsDelta(const ChallengeData& challenge, float stat1, float stat2, bool highestStatWins,
                                     float bonusPoints) const;
    /// The same for a known multiplier of race and match; one of 0 or less doesn't count.
    static int CalculateScore(float stat1, float stat2, bool highestStatWins, float multiplier, float bonusPoints);

    /// The last race in figures, for a test screen.
    std::string GetCar1ScoreBreakdownString() const { return GetCarScoreBreakdownString(m_result->m_car1Stats); }
    std::string GetCar2ScoreBreakdownString() const { return GetCarScoreBreakdownString(m_result->m_car2Stats); }

private:
    static std::string GetCarScoreBreakdownString(const ChallengeStats& stats);

    float m_matchScoreMultiplier = 1;
    ChallengeResolverHelper m_carSolver;
    std::shared_ptr<ChallengeResult> m_result = std::make_shared<ChallengeResult>();
};

}  // namespace gridlane
