/*
 * Counts down one side's holding time in fixed steps, at a rate set by the threshold that the
 * other side's lead has reached. Start chooses the threshold, Update drains, and Refresh
 * overwrites the time left.
 */
#include "features/clubs/records/club_event_win_condition.h"

#include <algorithm>
#include <cmath>

#include "engine/program/program.h"

namespace gridlane {

namespace {

// Used if the program has no positive target rate, which also keeps the step length from dividing
// by zero.
constexpr int kUsualFrameRate = 30;

using Condition = ClubEventScoreThresholdWinCondition;

}  // namespace

ClubEventScoreThresholdWinCondition::ClubEventScoreThresholdWinCondition(std::vector<ScoreThreshold> scoreThresholds,
                                                                         int64_t timeLeftMS)
    : m_scoreThresholds(std::move(scoreThresholds)),
      m_timeLeftMS(timeLeftMS),
      m_stepsPerSecond(
          static_cast<float>(Program::TargetFrameRate() > 0 ? Program::TargetFrameRate() : kUsualFrameRate)) {}

std::optional<ScoreThreshold> Condition::FindScoreThreshold(int lead, std::span<const ScoreThreshold> thresholds) {
    std::optional<ScoreThreshold> found;
    for (const ScoreThreshold& threshold : thresholds) {
        // The list may be in any order. With thresholds at 100 and 500, a lead of 300 finds 100
        // and a lead of 50 finds none.
        if (threshold.score <= lead && (!found || threshold.score > found->score)) {
            found = threshold;
        }
    }
    return found;
}

void Condition::Update(float dt) {
    if (!m_currentScoreThreshold || HasSatisfiedCondition()) {
        return;
    }
    // Each step is rounded up, so the game's countdown is slightly faster than the server's.
    float perSecond = static_cast<float>(m_currentScoreThreshold->timeSkipPerSecondMS);
    // A loss of 1000 ms per second at 30 steps gives 33.3, rounded up to 34, so 1020 ms per
    // second.
    auto perStep = static_cast<int64_t>(std::ceil(perSecond / 1000 / m_stepsPerSecond * 1000));
    float step = 1 / m_stepsPerSecond;
    m_accumulatedFrameTimeSecs += dt;
    float steps = std::floor(m_accumulatedFrameTimeSecs / step);
    // The part of a step that is left over waits for the next frame: at 30 steps, a dt of 0.05
    // makes one step and keeps about 0.017.
    m_accumulatedFrameTimeSecs = std::max(m_accumulatedFrameTimeSecs - steps * step, 0.f);
    m_timeLeftMS = std::max<int64_t>(m_timeLeftMS - static_cast<int64_t>(steps) * perStep, 0);
}

}  // namespace gridlane
