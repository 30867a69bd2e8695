// What a car did in a race, at any time on the playback clock.
#pragma once

#include <span>

#include "match/simulation/challenge_stats.h"

namespace gridlane {

/// The index of the sample at that position. It is always valid, even if the position is out of range or not a number.
size_t SampleIndex(float position, size_t count);
/// The value between two samples. Outside the graph it is the first or the last one, and 0 when there are no samples.
float SampleAt(std::span<const float> graph, float position);
/// The lights come on only when the car brakes for five samples in a row, not for a short touch of the brakes.
bool AreBrakeLightsOn(const std::vector<bool>& isBraking, size_t sample);
/// Whether the tyres squeal: also while the car lets go of the brakes for less than a tenth of a second, as it often
/// does in the middle of a braking.
bool SquealsInBraking(const std::vector<bool>& isBraking, size_t sample);

struct RaceUtils {
    /// The time at which the car finishes, on the playback clock.
    static float GetCarFinishTime(const ChallengeStats& stats, float longestTime, float animationDuration) {
        return longestTime > 0 ? stats.m_timeTaken / longestTime * animationDuration : 0;
    }
};

/// The slower car needs `longestTime` in the race, and `animDuration` on the playback clock.
struct RaceGraphs {
    static constexpr float kSamplesASecond = 60;

    const ChallengeStats& stats;
    float longestTime;
    float animDuration;

    float PositionAt(float time) const { return time / animDuration * longestTime * kSamplesASecond; }
    float GetDistanceAlongTrack(float time) const { return SampleAt(stats.m_distanceGraph, PositionAt(time)); }
    float GetSpeedAtTime(float time) const { return SampleAt(stats.m_speedGraph, PositionAt(time)); }
    /// The change of the speed until the next sample.
    float GetAcceleration(float time) const {
        return SampleAt(stats.m_speedGraph, PositionAt(time) + 1) - GetSpeedAtTime(time);
    }
    /// How many radians the car turns within a metre, at a distance along a track that has `trackPoints` points.
    float GetLean(float distance, int trackPoints) const;
    bool IsTractionLimited(float time) const { return IsSet(stats.m_isTractionLimited, time); }
    bool SquealsInBraking(float time) const;
    bool ShowsBrakeLights(float time) const;
    float FinalDistance() const { return stats.m_distanceGraph.empty() ? 0 : stats.m_distanceGraph.back(); }
    float FinishTime() const { return RaceUtils::GetCarFinishTime(stats, longestTime, animDuration); }

private:
    bool IsSet(const std::vector<bool>& flags, float time) const {
        return !flags.empty() && flags[SampleIndex(PositionAt(time), flags.size())];
    }
};

}  // namespace gridlane
