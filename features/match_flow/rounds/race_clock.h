// The clock by which the player watches a race. Holding a finger on the screen makes it run faster, a tap makes it jump
// towards the finish.
#pragma once

#include <optional>
#include <string>

#include "contracts/match/match_fwd.h"
#include "features/race_view/playback/race_graphs.h"

namespace gridlane {

/// Its seconds are those of the playback. A long race is played back faster than it was driven; RaceTime gives the
/// seconds of the race itself.
class RaceClock {
public:
    static constexpr float kPointerClickThreshold = 0.3f;  // in seconds; a longer press isn't a tap
    static constexpr float kFastForwardRampUpTime = 0.5f;
    static constexpr float kFastForwardMultiplier = 4;
    static constexpr float kRaceSkipTimeRemaining = 1.5f;    // a jump lands this long before a finish
    static constexpr float kRaceSkipMinAnimTimeDiff = 0.5f;  // a jump that saves less than this isn't made

    RaceClock() = default;
    /// With a rolling start the clock begins one second before the cars cross the line.
    RaceClock(const ChallengeData& challenge, const ChallengeResult& result);

    float Time() const { return m_animTime; }
    float Duration() const { return m_animDuration; }
    bool IsOver() const { return m_animTime >= m_animDuration; }
    float RaceTime() const { return IsOver() ? m_longestTime : m_animTime / m_animDuration * m_longestTime; }
    RaceGraphs GraphsOf(const ChallengeStats& car) const { return {car, m_longestTime, m_animDuration}; }

    /// How fast the clock runs once the screen has been held for so many seconds.
    static float SpeedWhileHeld(double seconds);
    void Advance(float seconds) { m_animTime = std::min(m_animTime + seconds, m_animDuration); }

    enum class Skip { Refused, TooShort, Jumped };
    /// The first jump goes to just before the player's finish. After that finish, a second one goes to the opponent's.
    Skip TrySkip();
    /// Whether tapping still saves time now. Once the player's car is in, that may take two taps.
    bool CanSkip() const;

private:
    Skip JumpTowards(float finish);
    bool IsWorthAJump(float finish) const {
        return finish - kRaceSkipTimeRemaining - m_animTime >= kRaceSkipMinAnimTimeDiff;
    }

    float m_longestTime = 0;
    float m_animDuration = 0;
    float m_animTime = 0;
    float m_playerFinish = 0;
    float m_opponentFinish = 0;
    int m_skipsUsed = 0;
};

/// "00:18:68", with the hundredths in smaller digits, so that nobody takes it for hours, minutes and seconds.
std::string RaceTimeText(float seconds, bool showMinutes, float fontSize);
/// How many seconds lie between two race times as they are shown, so that a player who subtracts them gets the same.
float RaceGap(float seconds, float winnersSeconds);

}  // namespace gridlane
