// How a battle is won: while one side leads, the other side's holding time drains, and the larger the lead the faster.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace gridlane {

struct ScoreThreshold {
    int score = 0;                    // the other side's lead from which it applies
    int64_t timeSkipPerSecondMS = 0;  // of holding time

    static void Members(auto&& member) {
        member("score", &ScoreThreshold::score);
        member("timeSkipPerMs", &ScoreThreshold::timeSkipPerSecondMS);
    }
};

/// One side's holding time. The game counts it down between the server's reports, which have the last word.
class ClubEventScoreThresholdWinCondition {
public:
    ClubEventScoreThresholdWinCondition(std::vector<ScoreThreshold> scoreThresholds, int64_t timeLeftMS);

    /// The highest that the lead reaches; none below all of them.
    static std::optional<ScoreThreshold> FindScoreThreshold(int lead, std::span<const ScoreThreshold> thresholds);

    /// With the other side's lead, whenever that changes.
    void Start(int lead) { m_currentScoreThreshold = FindScoreThreshold(lead, m_scoreThresholds); }
    void Update(float dt);
    void Refresh(int64_t timeLeftMS) { m_timeLeftMS = timeLeftMS; }

    bool HasSatisfiedCondition() const { return m_timeLeftMS < 1; }
    /// The seconds that are left.
    int GetCurrentState() const { return static_cast<int>(m_timeLeftMS / 1000); }

private:
    std::vector<ScoreThreshold> m_scoreThresholds;
    std::optional<ScoreThreshold> m_currentScoreThreshold;  // none while the time stands still
    int64_t m_timeLeftMS;
    float m_accumulatedFrameTimeSecs = 0;
    float m_stepsPerSecond;
};

}  // namespace gridlane
