/*
 * Decides a race between two cards. The figures of both cars come either from driving the track
 * with the solver, in ResolveChallenge and Drive, or directly from the server, in SkipChallenge.
 * ResolveChallenge and SkipChallenge then pass them to DetermineMatchWinner, which asks FindWinner
 * for the winner and turns the difference into points. They also keep the result in m_result,
 * which the breakdown strings read, while Drive returns bare figures and leaves m_result alone.
 */
#include "match/results/challenge_resolver.h"

#include <algorithm>
#include <cmath>

#include "cards/physics_constants.h"
#include "engine/core/format.h"
#include "match/races/challenge_data.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(ChallengeResolver)

std::shared_ptr<ChallengeResult> ChallengeResolver::ResolveChallenge(
    const std::shared_ptr<ChallengeData>& challenge, const std::shared_ptr<CardRecord>& car1,
    const std::shared_ptr<CardRecord>& car2, const ServerChallengeResult* serverChallengeResult) {
    m_result = std::make_shared<ChallengeResult>(challenge, car1, car2);
    // Also set in Drive, so that both ways of driving use the same braking and their figures can
    // be compared.
    m_carSolver.SetUseModifiedBraking(true);
    const auto* server = serverChallengeResult;
    m_result->m_car1Stats =
        m_carSolver.CalculateChallengeResult(*challenge, *car1, server ? &server->m_player : nullptr, true);
    m_result->m_car2Stats =
        m_carSolver.CalculateChallengeResult(*challenge, *car2, server ? &server->m_opponent : nullptr, true);
    DetermineMatchWinner(*challenge, *m_result);
    return m_result;
}

ServerChallengeResult::ResultData ChallengeResolver::Drive(ChallengeData& challenge, const CardRecord& car) {
    challenge.LoadTrackSplineNow();
    m_carSolver.SetUseModifiedBraking(true);
    ChallengeStats stats = m_carSolver.CalculateChallengeResult(challenge, car, nullptr, false);
    // The result has only one speed, so it must be the one that decides this race.
    bool isAtTheLine = challenge.m_winCondition == WinCondition::TopSpeedAcrossFinishLine && !stats.m_DNF;
    // A car that didn't finish has no speed at the line that could count, so its highest speed is
    // sent, which DecisionBetweenStranded may need.
    return {stats.m_timeTaken, stats.m_distanceTravelled,
            isAtTheLine ? stats.m_finalSpeed : stats.m_highestSpeedReached, stats.m_DNF};
}

ServerChallengeResult ChallengeResolver::Drive(ChallengeData& challenge, const CardRecord& car1,
                                               const CardRecord& car2) {
    return {Drive(challenge, car1), Drive(challenge, car2)};
}

std::shared_ptr<ChallengeResult> ChallengeResolver::SkipChallenge(const std::shared_ptr<ChallengeData>& challenge,
                                                                  const std::shared_ptr<CardRecord>& car1,
                                                                  const std::shared_ptr<CardRecord>& car2,
                                                                  const ServerChallengeResult& serverChallengeResult) {
    m_result = std::make_shared<ChallengeResult>(challenge, car1, car2);
    // The win condition is passed along because the server sends a single speed, whose meaning
    // depends on it: see Drive.
    m_result->m_car1Stats.TakeServerFigures(serverChallengeResult.m_player, challenge->m_winCondition);
    m_result->m_car2Stats.TakeServerFigures(serverChallengeResult.m_opponent, challenge->m_winCondition);
    DetermineMatchWinner(*challenge, *m_result);
    m_result->m_didFastForward = true;
    return m_result;
}

namespace {

/// The figure that decides between two cars.
struct Decision {
    // A pointer to a member lets the winner and the score be worked out from the same figure
    // without a second switch.
    float ChallengeStats::* figure;
    bool highestStatWins;

    ChallengeWinner Winner(const ChallengeStats& car1, const ChallengeStats& car2) const {
        if (car1.*figure == car2.*figure) {
            return ChallengeWinner::Draw;
        }
        // Comparing the two truth values turns the order round when the lowest figure wins. With
        // times of 62 and 60 seconds, "greater" is true but highestStatWins is false, so Car2
        // wins. Equal figures must be handled before this, or they would give a winner.
        return (car1.*figure > car2.*figure) == highestStatWins ? ChallengeWinner::Car1 : ChallengeWinner::Car2;
    }
};

Decision DecisionBetweenFinishers(const ChallengeData& challenge) {
    switch (challenge.m_winCondition) {
        case WinCondition::TopSpeed:
            return {&ChallengeStats::m_highestSpeedReached, true};
        case WinCondition::GreatestDistance:
            return {&ChallengeStats::m_distanceTravelled, true};
        case WinCondition::TopSpeedAcrossFinishLine:
            return {&ChallengeStats::m_finalSpeed, true};
        case WinCondition::FirstToFinish:
            break;
    }
    // Stands after the switch so that FirstToFinish and any unlisted value are both decided by
    // time.
    return {&ChallengeStats::m_timeTaken, false};
}

/// Checks only as many sections as the race has surfaces, because the server does so.
Decision DecisionBetweenStranded(const ChallengeData& challenge) {
    for (int i = 0; i < challenge.NumSurfaces(); ++i) {
        const auto* section = challenge.GetSection(i);
        // One section that asks for a minimum speed is enough to compare speeds instead of
        // distances. A missing section is passed over.
        if (section && section->m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan) {
            return {&ChallengeStats::m_highestSpeedReached, true};
        }
    }
    return {&ChallengeStats::m_distanceTravelled, true};
}

}  // namespace

ChallengeWinner ChallengeResolver::FindWinner(const ChallengeData& challenge, const ChallengeStats& car1,
                                              const ChallengeStats& car2) {
    if (car1.m_DNF != car2.m_DNF) {
        return car1.m_DNF ? ChallengeWinner::Car2 : ChallengeWinner::Car1;
    }
    // Both cars have the same m_DNF here, so testing one is enough.
    return (car1.m_DNF ? DecisionBetweenStranded(challenge) : DecisionBetweenFinishers(challenge)).Winner(car1, car2);
}

void ChallengeResolver::DetermineMatchWinner(const ChallengeData& challenge, ChallengeResult& result) const {
    ChallengeStats& car1 = result.m_car1Stats;
    ChallengeStats& car2 = result.m_car2Stats;
    // Remains in force when exactly one car fails to finish. If both fail, the winner gets 50
    // points however large the difference is.
    int score = k_pointsLossForDNF;
    if (car1.m_DNF && car2.m_DNF) {
        score = k_minScoreDifference;
    } else if (!car1.m_DNF && !car2.m_DNF) {
        auto [figure, highestStatWins] = DecisionBetweenFinishers(challenge);
        // A draw also yields a score here, at least 50, but neither car receives it below.
        score = CalculateScoreFromStatsDelta(challenge, car1.*figure, car2.*figure, highestStatWins, 1);
    }
    result.m_winner = FindWinner(challenge, car1, car2);
    car1.m_score = result.m_winner == ChallengeWinner::Car1 ? score : 0;
    car2.m_score = result.m_winner == ChallengeWinner::Car2 ? score : 0;
}

int ChallengeResolver::CalculateScoreFromStatsDelta(const ChallengeData& challenge, float stat1, float stat2,
                                                    bool highestStatWins, float bonusPoints) const {
    // The factors are multiplied before CalculateScore tests them, so a zero in one also cancels
    // the effect of the other.
    float multiplier = challenge.m_scoreMultiplier * m_matchScoreMultiplier;
    return CalculateScore(stat1, stat2, highestStatWins, multiplier, bonusPoints);
}

int ChallengeResolver::CalculateScore(float stat1, float stat2, bool highestStatWins, float multiplier,
                                      float bonusPoints) {
    constexpr float kMostPoints = 1e9f;  // fits an int
    float loser = highestStatWins ? std::min(stat1, stat2) : std::max(stat1, stat2);
    // A loser's figure of 0 can't be divided by, so any lead over it counts as 100 percent.
    float percent = stat1 == stat2 ? 0 : loser == 0 ? 100 : std::abs(stat1 - stat2) / loser * 100;
    // Small leads are raised to 1 percent before the multiplier applies: a lead of 0.2 percent
    // starts with 10 points, and a multiplier of 6 makes them 60.
    float points = std::max(percent, 1.f) * k_challengeScoreMultiplier;
    if (multiplier > 0) {
        points *= multiplier;
    }
    // The minimum comes before the bonus, so a bonus below 1 can lead to fewer than 50 points.
    points = std::max(points, static_cast<float>(k_minScoreDifference)) * bonusPoints;
    // The limit has to come before the cast, because converting a float that is too large for an
    // int is undefined.
    return static_cast<int>(std::min(points, kMostPoints));
}

std::string ChallengeResolver::GetCarScoreBreakdownString(const ChallengeStats& stats) {
    return Format("{0} T: {1} | TS: {2}Mph | D: {3:F2}m | S: {4}", stats.m_DNF ? "DNF | " : "",
                  TimeUtils::BuildRaceTimeStringFromSeconds(stats.m_timeTaken, true),
                  stats.m_highestSpeedReached * k_mpsToMph, stats.m_distanceTravelled, stats.m_score);
}

}  // namespace gridlane
