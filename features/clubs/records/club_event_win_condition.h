// How a battle is won: while one side leads, the other side's holding time drains. The larger the lead, the faster it
// drains.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace gridlane {

struct ScoreThreshold {
    int score = 0;                    // applies from this lead of the other side on
    int64_t timeSkipPerSecondMS = 0;  // holding time lost per second

    static void Members(auto&& member) {
        member("score", &ScoreThreshold::score);
        member("timeSkipPerMs", &ScoreThreshold::timeSkipPerSecondMS);
    }
};

/// The holding time of one side. The game counts it down by itself, and corrects it with each report of the server.
class ClubEventScoreThresholdWinCondition {
public:
    ClubEventScoreThresholdWinCondition(std::vector<ScoreThreshold> scoreThresholds, int64_t timeLeftMS);

    /// The highest threshold that the lead reaches; empty if it reaches none.
    static std::optional<ScoreThreshold> FindScoreThreshold(int lead, std::span<const ScoreThreshold> thresholds);

    /// Call it with the other side's lead whenever that changes.
    void Start(int lead) { m_currentScoreThreshold = FindScoreThreshold(lead, m_scoreThresholds); }
    void Update(float dt);
    void Refresh(int64_t timeLeftMS) { m_timeLeftMS = timeLeftMS; }

    bool HasSatisfiedCondition() const { return m_timeLeftMS < 1; }
    /// The holding time that is left, in seconds.
    int GetCurrentState() const { return static_cast<int>(m_timeLeftMS / 1000); }

private:
    std::vector<ScoreThreshold> m_scoreThresholds;
    std::optional<ScoreThreshold> m_currentScoreThreshold;  // empty while no time is lost
    int64_t m_timeLeftMS;
    float m_accumulatedFrameTimeSecs = 0;
    float m_stepsPerSecond;
};

}  // namespace gridlane
