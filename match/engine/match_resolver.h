// The score of a match, race by race: either the margins of the wins count, or their number.
#pragma once

#include <array>
#include <string>

#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "engine/core/object.h"
#include "match/engine/hand.h"

namespace gridlane {

/// What the three ways of scoring have in common. By default a won race brings one point, and all races are driven.
class MatchResolver : public Object {
public:
    virtual MatchType Type() const = 0;
    /// Whether the match is decided before its last race.
    virtual bool IsMatchOver() const { return false; }

    /// Starts the score of a new match.
    virtual void Setup(int numChallenges);
    virtual void AddChallengeResult(int challengeID, const ChallengeResult& result);
    /// Call it when the player has moved on from a race.
    void ChallengeFinished(bool challengeSkipped) { m_score.challengeFastForward += challengeSkipped ? '1' : '0'; }

    ChallengeWinner Winner() const;
    int PlayerScore() const { return m_score.player; }
    int OpponentScore() const { return m_score.opponent; }
    /// The player's stars depend on it. Negative while the player is behind.
    int PlayerLead() const { return m_score.player - m_score.opponent; }
    /// The player's score before the race that was scored last.
    int PreviousPlayerScore() const { return m_score.previousPlayer; }
    int PreviousOpponentScore() const { return m_score.previousOpponent; }
    /// The points that were won in that race.
    int PlayerGain() const { return m_score.player - m_score.previousPlayer; }
    int OpponentGain() const { return m_score.opponent - m_score.previousOpponent; }
    /// What each race added to the player's lead.
    const std::array<int, Hand::k_maxHandSize>& ChallengeScoreDeltas() const { return m_score.challengeDeltas; }
    int ChallengesWon() const;
    /// A digit for each race: 1 won, 0 lost, 2 drawn.
    const std::string& ChallengeResults() const { return m_score.challengeResults; }
    /// A digit for each race: 1 skipped, 0 watched.
    const std::string& ChallengeFastForward() const { return m_score.challengeFastForward; }

protected:
    struct Score {
        int player = 0;
        int opponent = 0;
        int previousPlayer = 0;
        int previousOpponent = 0;
        std::array<int, Hand::k_maxHandSize> challengeDeltas{};
        std::string challengeResults{};
        std::string challengeFastForward{};
    };

    /// Gives the winner of a race the points.
    void Award(ChallengeWinner winner, int points);

    Score m_score;
    int m_numChallenges = 0;
};

/// The usual way of scoring: each side adds up the margins of its wins, and a loss costs nothing.
class HighestScoreMatchResolver final : public MatchResolver {
public:
    MatchType Type() const override { return MatchType::HighestScore; }
    void AddChallengeResult(int challengeID, const ChallengeResult& result) override;
};

class MostWinsMatchResolver final : public MatchResolver {
public:
    MatchType Type() const override { return MatchType::MostWins; }
};

/// Ends as soon as one side can't be caught.
class BestOfMatchResolver final : public MatchResolver {
public:
    MatchType Type() const override { return MatchType::BestOf; }
    bool IsMatchOver() const override;
    void Setup(int numChallenges) override;
    void AddChallengeResult(int challengeID, const ChallengeResult& result) override;

private:
    int m_challengesPlayed = 0;
};

}  // namespace gridlane
