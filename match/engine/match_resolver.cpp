/*
 * Keeps the running score of a match. Setup clears it, then each AddChallengeResult decides what a
 * race is worth and leaves the bookkeeping to Award. Winner and the leads are worked out from
 * those totals on demand.
 */
#include "match/engine/match_resolver.h"

#include <algorithm>

#include "match/results/challenge_result.h"

namespace gridlane {

void MatchResolver::Setup(int numChallenges) {
    m_score = {};
    m_numChallenges = std::min(numChallenges, Hand::k_maxHandSize);
}

void MatchResolver::AddChallengeResult(int, const ChallengeResult& result) {
    Award(result.m_winner, 1);
}

// Both previous totals are saved before any points are added, so the side that didn't win shows a
// gain of 0, and after a draw both do.
void MatchResolver::Award(ChallengeWinner winner, int points) {
    m_score.previousPlayer = m_score.player;
    m_score.previousOpponent = m_score.opponent;
    if (winner == ChallengeWinner::Car1) {
        m_score.player += points;
        m_score.challengeResults += '1';
    } else if (winner == ChallengeWinner::Car2) {
        m_score.opponent += points;
        m_score.challengeResults += '0';
    } else if (winner == ChallengeWinner::Draw) {
        m_score.challengeResults += '2';
    }
}

ChallengeWinner MatchResolver::Winner() const {
    return PlayerLead() > 0 ? ChallengeWinner::Car1 : PlayerLead() < 0 ? ChallengeWinner::Car2 : ChallengeWinner::Draw;
}

int MatchResolver::ChallengesWon() const {
    return static_cast<int>(std::ranges::count(m_score.challengeResults, '1'));
}

void HighestScoreMatchResolver::AddChallengeResult(int challengeID, const ChallengeResult& result) {
    if (challengeID >= Hand::k_maxHandSize) {
        return;
    }
    // The winner already tells whose points they are, so only the size of the margin counts: 250
    // against 300 gives the opponent 50 and a delta of -50.
    Award(result.m_winner, std::abs(result.Car1Score() - result.Car2Score()));
    m_score.challengeDeltas.at(static_cast<size_t>(challengeID)) = PlayerGain() - OpponentGain();
}

// The lead must exceed the races left. With 5 races and 3 played, a lead of 3 ends the match, but
// a lead of 2 can still be levelled.
bool BestOfMatchResolver::IsMatchOver() const {
    return std::abs(PlayerLead()) > std::max(m_numChallenges - m_challengesPlayed, 0);
}

void BestOfMatchResolver::Setup(int numChallenges) {
    MatchResolver::Setup(numChallenges);
    m_challengesPlayed = 0;
}

void BestOfMatchResolver::AddChallengeResult(int challengeID, const ChallengeResult& result) {
    MatchResolver::AddChallengeResult(challengeID, result);
    ++m_challengesPlayed;
}

}  // namespace gridlane
