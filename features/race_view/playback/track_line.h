// A smoothed curve of a track, with a lane for each car.
#pragma once

#include "features/race_view/playback/playback.h"
#include "features/race_view/tracks/track_data.h"
#include "foundation/maths/cubic_spline.h"

namespace gridlane {

/// Distances are in metres from the first point. There is one point for each metre.
class TrackLine {
public:
    static bool CanBeMadeOf(const TrackSpline& spline) { return spline && spline->Length() >= 3; }
    TrackLine(TrackSpline spline, bool isLooping, const TrackData& track);

    int PointCount() const { return m_spline->Length(); }
    float LastPoint() const { return static_cast<float>(PointCount() - 1); }
    bool IsLooping() const { return m_smooth.IsLooping(); }
    /// On a closed line the distance wraps around. On an open one it stops at the ends.
    int GetNodeIndexFromPosition(float distance) const;
    const SplinePoint& PointAt(float distance) const {
        return m_spline->SplinePoints()[GetNodeIndexFromPosition(distance)];
    }
    SurfaceType GetSurfaceType(const ChallengeData& challenge, float distance) const;

    /// Beyond its ends an open line continues straight, as the road does.
    glm::vec3 MiddleAt(float distance) const;
    glm::vec3 DirectionAt(float distance) const;
    /// The position in the car's lane, `distance` metres after the point `start`.
    glm::vec3 CalculateLerpedSplinePosition(float distance, Racer racer, float start = 0) const;
    /// How high a bump rises here. The curve itself doesn't include bumps.
    float BumpHeightAt(float distance) const;

private:
    TrackSpline m_spline;
    CubicSpline m_smooth;
    Ref<const TrackData> m_track;
};

}  // namespace gridlane
