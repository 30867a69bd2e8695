// What a car did in a race, looked up by the clock of the playback.
#pragma once

#include <span>

#include "match/simulation/challenge_stats.h"

namespace gridlane {

/// The sample of `count` that a position lies in. Any position will do, also one that is no number.
size_t SampleIndex(float position, size_t count);
/// Between two samples; before the first and behind the last it stands still. 0 without samples.
float SampleAt(std::span<const float> graph, float position);
/// A mere tap on the brakes doesn't show: it takes five samples in a row.
bool AreBrakeLightsOn(const std::vector<bool>& isBraking, size_t sample);

struct RaceUtils {
    /// On the playback clock.
    static float GetCarFinishTime(const ChallengeStats& stats, float longestTime, float animationDuration) {
        return longestTime > 0 ? stats.m_timeTaken / longestTime * animationDuration : 0;
    }
};

/// The slower car takes `longestTime` in the race and `animDuration` on the clock.
struct RaceGraphs {
    static constexpr float kSamplesASecond = 60;

    const ChallengeStats& stats;
    float longestTime;
    float animDuration;

    float PositionAt(float time) const { return time / animDuration * longestTime * kSamplesASecond; }
    float GetDistanceAlongTrack(float time) const { return SampleAt(stats.m_distanceGraph, PositionAt(time)); }
    float GetSpeedAtTime(float time) const { return SampleAt(stats.m_speedGraph, PositionAt(time)); }
    /// What the speed gains until the next sample.
    float GetAcceleration(float time) const {
        return SampleAt(stats.m_speedGraph, PositionAt(time) + 1) - GetSpeedAtTime(time);
    }
    /// How far the car turns within a metre, in radians, at a distance along a track of so many points.
    float GetLean(float distance, int trackPoints) const;
    bool IsTractionLimited(float time) const { return IsSet(stats.m_isTractionLimited, time); }
    bool IsBraking(float time) const { return IsSet(stats.m_isBraking, time); }
    bool ShowsBrakeLights(float time) const;
    float FinalDistance() const { return stats.m_distanceGraph.empty() ? 0 : stats.m_distanceGraph.back(); }
    float FinishTime() const { return RaceUtils::GetCarFinishTime(stats, longestTime, animDuration); }

private:
    bool IsSet(const std::vector<bool>& flags, float time) const {
        return !flags.empty() && flags[SampleIndex(PositionAt(time), flags.size())];
    }
};

}  // namespace gridlane
