/*
 * Turns the metre-spaced points of a track into a smooth curve and answers where a lane runs,
 * which way it points and what lies on it. Positions come from the smoothed curve, while surfaces
 * and bumps are read from the original points. MiddleAt is the base: directions are differences of
 * it, and lanes are set off sideways from it.
 */
#include "features/race_view/playback/track_line.h"

#include "foundation/maths/curve_utils.h"
#include "foundation/maths/directions.h"

namespace gridlane {

static CubicSpline Smoothed(const ChallengeDataSpline& spline, bool isLooping) {
    std::vector<glm::vec3> places;
    std::ranges::transform(spline.SplinePoints(), std::back_inserter(places), &SplinePoint::m_pos);
    return {places, isLooping};
}

// The curve is built from the member, since the parameter has been moved from by then. This relies
// on m_spline being declared before m_smooth.
TrackLine::TrackLine(TrackSpline spline, bool isLooping, const TrackData& track)
    : m_spline(std::move(spline)), m_smooth(Smoothed(*m_spline, isLooping)), m_track(track) {}

int TrackLine::GetNodeIndexFromPosition(float distance) const {
    if (IsLooping()) {
        // With 400 points, 400.7 becomes 0 and -1 becomes 399.
        distance = glm::mod(std::trunc(distance), static_cast<float>(PointCount()));
    }
    return static_cast<int>(SampleIndex(distance, PointCount()));
}

SurfaceType TrackLine::GetSurfaceType(const ChallengeData& challenge, float distance) const {
    // Rounds to the nearest point, unlike GetNodeIndexFromPosition, which cuts off: 12.6 reads
    // point 13.
    size_t nearest = SampleIndex(std::nearbyint(distance), PointCount());
    return challenge.GetSurface(m_spline->SplinePoints()[nearest].m_surfaceIndex);
}

glm::vec3 TrackLine::MiddleAt(float distance) const {
    float onLine = IsLooping() ? distance : std::clamp(distance, 0.f, m_smooth.Dist());
    glm::vec3 place = m_smooth.GetSplinePoint(onLine);
    if (onLine != distance) {
        // Neighbouring points are rounded to centimetres, which is too coarse to continue the line by their direction.
        float reach = std::min(8.f, m_smooth.Dist());
        // At -5 the line is extended by 5 m in the direction from 8 m to 0.
        glm::vec3 inside = m_smooth.GetSplinePoint(distance < 0 ? reach : onLine - reach);
        place += DirectionOf(place - inside) * std::abs(distance - onLine);
    }
    return place;
}

glm::vec3 TrackLine::DirectionAt(float distance) const {
    return DirectionOf(MiddleAt(distance + 1) - MiddleAt(distance));
}

glm::vec3 TrackLine::CalculateLerpedSplinePosition(float distance, Racer racer, float start) const {
    const TrackData& track = *m_track;
    float sign = racer == Racer::Player ? 1.f : -1.f;
    float aside = sign * track.m_markerSeparation;
    if (float merge = track.m_markerMergeDistance; merge >= 0) {
        // The lanes are widest at distance 0 and meet in the middle at the merge distance. At 0
        // they are merged from the outset, and below 0 they never merge.
        aside *= merge > 0 ? CurveUtils::SineInOut(std::clamp(1 - distance / merge, 0.f, 1.f)) : 0;
    }
    glm::vec3 side = aside * glm::cross(DirectionAt(start + distance), glm::vec3(0, 1, 0));
    glm::vec3 place = MiddleAt(start + distance) + side + track.m_markerOffset * glm::vec3(sign, 1, sign);
    // The lean lowers one lane and raises the other: 4 m aside at 30 degrees makes 2 m each way.
    place.y -= sign * glm::length(side) * std::sin(glm::radians(track.m_globalTrackLean));
    return place;
}

float TrackLine::BumpHeightAt(float distance) const {
    constexpr float kFoot = 1.4f;  // length of each side; the crest is a metre after the point that has its height
    float height = 0;
    for (float point = std::ceil(distance - 1 - kFoot); point < distance - 1 + kFoot; ++point) {
        float crest = std::clamp((PointAt(point).m_rampAngle - 0.2f) * 1.7f, 0.f, 0.3f);
        // Overlapping bumps don't add up, the highest one counts. At 11 m, point 10 has its crest,
        // and points 9 and 11 contribute with 1 - 1 / 1.4, about 0.29, before easing.
        height = std::max(height, crest * CurveUtils::SineInOut(1 - std::abs(distance - 1 - point) / kFoot));
    }
    return height;
}

}  // namespace gridlane
