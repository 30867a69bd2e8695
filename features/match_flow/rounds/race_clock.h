// The clock by which a race is watched: it runs, is held to run faster, and is tapped to jump towards the finish.
#pragma once

#include <optional>

#include "contracts/match/match_fwd.h"
#include "features/race_view/playback/race_graphs.h"

namespace gridlane {

/// Its seconds are those of the playback. A long race is played faster than it was driven: the race's own seconds are
/// RaceTime.
class RaceClock {
public:
    static constexpr float kPointerClickThreshold = 0.3f;  // seconds; a longer press is no tap
    static constexpr float kFastForwardRampUpTime = 0.5f;
    static constexpr float kFastForwardMultiplier = 4;
    static constexpr float kRaceSkipTimeRemaining = 1.5f;    // a jump lands so long before a finish
    static constexpr float kRaceSkipMinAnimTimeDiff = 0.5f;  // and is only made when it saves so much

    RaceClock() = default;
    /// A rolling start begins a second before the line.
    RaceClock(const ChallengeData& challenge, const ChallengeResult& result);

    float Time() const { return m_animTime; }
    float Duration() const { return m_animDuration; }
    bool IsOver() const { return m_animTime >= m_animDuration; }
    float RaceTime() const { return IsOver() ? m_longestTime : m_animTime / m_animDuration * m_longestTime; }
    RaceGraphs GraphsOf(const ChallengeStats& car) const { return {car, m_longestTime, m_animDuration}; }

    /// How fast it runs when a press has lasted so many seconds.
    static float SpeedWhileHeld(double seconds);
    void Advance(float seconds) { m_animTime = std::min(m_animTime + seconds, m_animDuration); }

    enum class Skip { Refused, TooShort, Jumped };
    /// The first aims at the player's finish. Once that is passed, a second aims at the opponent's.
    Skip TrySkip();

private:
    Skip JumpTowards(float finish);

    float m_longestTime = 0;
    float m_animDuration = 0;
    float m_animTime = 0;
    float m_playerFinish = 0;
    float m_opponentFinish = 0;
    int m_skipsUsed = 0;
};

}  // namespace gridlane
