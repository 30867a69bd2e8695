// The outcome of one race between two cards.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "contracts/match/race_types.h"
#include "engine/core/describe.h"
#include "match/simulation/challenge_stats.h"

namespace gridlane {

class CardRecord;
class ChallengeData;
class ISinglePlayerMatchData;
class MatchResolver;

/// Car 1 is the player's. The race screen adds to it how the race was watched.
class ChallengeResult : public Object {
    DESCRIBE(ChallengeResult, Object)
public:
    ChallengeResult() = default;
    ChallengeResult(std::shared_ptr<gridlane::ChallengeData> challengeData, std::shared_ptr<CardRecord> playerCard,
                    std::shared_ptr<CardRecord> opponentCard);

    const std::shared_ptr<gridlane::ChallengeData>& ChallengeData() const { return m_challengeData; }
    const std::shared_ptr<CardRecord>& PlayerCardRecord() const { return m_playerCard; }
    const std::shared_ptr<CardRecord>& OpponentCardRecord() const { return m_opponentCard; }

    ChallengeStats m_car1Stats;
    ChallengeStats m_car2Stats;
    ChallengeWinner m_winner = ChallengeWinner::None;
    bool m_didFastForward = false;  // the player has watched it fast-forwarded, or skipped it
    float m_minFrameRate = 0;
    float m_maxFrameRate = 0;
    float m_meanFrameRate = 0;
    float m_bonusPointMultiplier = 1;

    int Car1Score() const { return m_car1Stats.m_score; }
    int Car2Score() const { return m_car2Stats.m_score; }
    /// Returns null and logs an error for any index but 0 and 1.
    const ChallengeStats* GetCarStats(int carIndex) const;
    /// Whether the winner has crossed the line so many seconds after the start. The other car may still be on its way,
    /// or has been there before, where speed decides.
    bool HasWinnerFinished(float raceSeconds) const;

    /// Call it once for each race, after scoring. `match` is null in an event or a ladder.
    void SendAnalytics(const ISinglePlayerMatchData* match, const MatchResolver& matchResolver, int roundNumber) const;

    // These reduce a graph for drawing to `desiredSamples` values from the start to `xMax`. They are fractions of
    // `yMax`, unless that is 0. Beyond the end of the graph its last value is repeated.
    static std::vector<float> Resample(std::span<const float> graph, int desiredSamples, float xMax, float yMax);
    std::vector<float> GetCarSpeedOverTimeGraph(int carIndex, int renderWidth, float longestTime,
                                                float highestSpeed) const;
    std::vector<float> GetCarDistanceGraph(int carIndex, int renderWidth, float longestTime,
                                           float longestDistance) const;
    std::vector<float> GetCarSpeedOverDistanceGraph(int carIndex, int renderWidth, float longestDistance,
                                                    float highestSpeed) const;

private:
    std::vector<float> GetCarGraph(int carIndex, std::vector<float> ChallengeStats::* graph, int renderWidth,
                                   float xMax, float yMax) const;

    std::shared_ptr<gridlane::ChallengeData> m_challengeData;
    std::shared_ptr<CardRecord> m_playerCard;
    std::shared_ptr<CardRecord> m_opponentCard;
};

}  // namespace gridlane
