/*
 * Turns a race's result into a playback time that runs, speeds up and jumps, and formats race
 * times for display. The constructor fixes the duration and both finishes in playback seconds;
 * TrySkip and CanSkip then compare the current time with those finishes.
 */
#include "features/match_flow/rounds/race_clock.h"

#include "foundation/maths/curve_utils.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/time/time_utils.h"

namespace gridlane {

// The order of the members matters: GraphsOf reads m_longestTime and m_animDuration, so both must
// be set before the finishes. A race of 40 seconds with a multiplier of 2 lasts 20 here.
RaceClock::RaceClock(const ChallengeData& challenge, const ChallengeResult& result)
    : m_longestTime(std::max(result.m_car1Stats.m_timeTaken, result.m_car2Stats.m_timeTaken)),
      m_animDuration(m_longestTime / challenge.m_playbackSpeedMultiplier),
      m_animTime(challenge.m_startingSpeedMPH > 0 ? -1 : 0),
      m_playerFinish(GraphsOf(result.m_car1Stats).FinishTime()),
      m_opponentFinish(GraphsOf(result.m_car2Stats).FinishTime()) {}

// Full speed comes after 0.8 seconds of holding, as (0.8 - 0.3) / 0.5 = 1; the min keeps the
// curve's input from going beyond that.
float RaceClock::SpeedWhileHeld(double seconds) {
    auto beyondTap = static_cast<float>(seconds) - kPointerClickThreshold;
    return beyondTap <= 0
               ? 1
               : kFastForwardMultiplier * CurveUtils::CubicOut(std::min(beyondTap / kFastForwardRampUpTime, 1.f));
}

// A first tap is used up even if it makes no jump. A second one before the player's finish is
// refused without being counted, so it remains for later.
RaceClock::Skip RaceClock::TrySkip() {
    if (m_skipsUsed == 0 || (m_skipsUsed == 1 && m_animTime >= m_playerFinish)) {
        return JumpTowards(m_skipsUsed++ == 0 ? m_playerFinish : m_opponentFinish);
    }
    return Skip::Refused;
}

bool RaceClock::CanSkip() const {
    return m_animTime < m_playerFinish ? m_skipsUsed == 0 && IsWorthAJump(m_playerFinish)
                                       : m_skipsUsed < 2 && IsWorthAJump(m_opponentFinish);
}

RaceClock::Skip RaceClock::JumpTowards(float finish) {
    if (finish <= m_animTime) {
        return Skip::Refused;
    }
    // With the finish at 20, a jump lands at 18.5. From 18 it saves 0.5 and is made; from 18.2 it
    // saves 0.3 and is too short.
    if (!IsWorthAJump(finish)) {
        return Skip::TooShort;
    }
    m_animTime = finish - kRaceSkipTimeRemaining;
    return Skip::Jumped;
}

std::string RaceTimeText(float seconds, bool showMinutes, float fontSize) {
    constexpr float kSmallestLegible = 18;
    std::string time = TimeUtils::BuildRaceTimeStringFromSeconds(seconds, showMinutes);
    size_t hundredths = time.rfind(':');
    // Splits at the last colon, which goes with the small digits. A font of 40 gives them 26; a
    // font of 20 would give 13, so they get 18.
    return fmt::format("{}<size={:.0f}>{}</size>", time.substr(0, hundredths),
                       std::max(0.65f * fontSize, kSmallestLegible), time.substr(hundredths));
}

// Cuts both times to whole hundredths before subtracting: 18.695 and 18.689 become 1869 and 1868,
// a gap of 0.01, though the real one is 0.006.
float RaceGap(float seconds, float winnersSeconds) {
    auto hundredths = [](float time) { return TimeSpan::FromSeconds(time).ticks / (TimeSpan::kTicksPerSecond / 100); };
    return static_cast<float>(hundredths(seconds) - hundredths(winnersSeconds)) / 100;
}

}  // namespace gridlane
