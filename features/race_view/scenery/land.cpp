/*
 * Computes the height of the land and the water at any place, in layers. At starts with the road's
 * height, adds hills, bank and mountains through Relief, and then lets Flood carve each basin into
 * the result. Every layer fades out towards the road, so that the ground meets its edge exactly.
 * The constructor completes the list of basins with rivers, which At relies on.
 */
#include "features/race_view/scenery/land.h"

#include <glm/gtx/rotate_vector.hpp>

#include "features/race_view/scenery/chance.h"

namespace gridlane {

namespace {

// Far below any land, so that Depth() is negative when there are no basins.
constexpr float kNoWater = -10000;

/// Returns a height from 0 in the valleys to 1 on the highest ridges.
float Ridges(glm::vec2 place) {
    float height = 0;
    float share = 0.58f;
    for (float size : {1300.f, 560.f, 240.f}) {
        // Highest where the pattern passes through 0, which gives narrow crests instead of round
        // hilltops.
        float crest = 1 - std::abs(Patches(place, size, 3));
        height += crest * crest * share;
        share *= 0.5f;
    }
    return height * (0.8f + 0.3f * Patches(place, 2100, 4));
}

/// The distance from the water's edge; negative inside the basin.
float DistanceTo(const TrackPlan::Basin& basin, glm::vec2 place) {
    glm::vec2 own = glm::rotate(place - basin.at, glm::radians(basin.turn));
    // The waves of these sides fade out within 40 metres of the middle. A river therefore keeps
    // straight banks where the road crosses it.
    own.y += basin.winding * std::sin(own.x / 31) * std::min(std::abs(own.x) / 40, 1.f);
    own.x += basin.winding * std::sin(own.y / 47);
    glm::vec2 beyond = glm::abs(own) - basin.size / 2.f;
    // The first part is the distance outside the rectangle, the second the negative distance to
    // the nearest side within it. In the middle of 20 by 10 metres, the result is -5.
    return glm::length(glm::max(beyond, 0.f)) + std::min(std::max(beyond.x, beyond.y), 0.f);
}

}  // namespace

Land::Land(const Course& course, const TrackPlan& plan, float mountains)
    : m_course(course), m_plan(plan.land), m_basins(plan.basins) {
    // Changes only the copy of the plan that this object owns.
    m_plan.mountains = std::max(m_plan.mountains, mountains);
    AddRivers(plan.road.fords);
}

void Land::AddRivers(const std::vector<int>& fords) {
    auto isFord = [&](float along) { return std::ranges::count(fords, m_course.Surface(along)) > 0; };
    for (float to = 0; to < m_course.Finish(); ++to) {
        float from = to;
        float lowest = std::numeric_limits<float>::max();
        // Runs to the end of one stretch of ford. If it covers 100 to 119, `to` stops at 120, and
        // the river is 17 wide around 110, so that it ends 1.5 before the ford does on both sides.
        for (; to < m_course.Finish() && isFord(to); ++to) {
            lowest = std::min(lowest, m_course.At(to).y);
        }
        if (to > from) {
            float middle = (from + to) / 2;
            m_basins.push_back({.at = OnMap(m_course.At(middle)),
                                .size = {170, to - from - 3},
                                .turn = m_course.Heading(middle),
                                .level = lowest + kFordDepth,
                                .depth = 1.2f,
                                .shore = 22,
                                .winding = 7});
        }
    }
}

// Reverses the turn in DistanceTo, but not the winding, so a point on a side of the rectangle can
// be off the real shoreline.
glm::vec2 Land::FromBasin(const TrackPlan::Basin& basin, glm::vec2 place) {
    return basin.at + glm::rotate(place, -glm::radians(basin.turn));
}

// A shore of 0 marks a basin with a quay. Places on both sides of its edge count.
bool Land::IsAtQuay(glm::vec2 place, float within) const {
    return std::ranges::any_of(m_basins, [&](const TrackPlan::Basin& basin) {
        return basin.shore == 0 && std::abs(DistanceTo(basin, place)) < within;
    });
}

Land::Spot Land::At(glm::vec2 place) const {
    Course::Nearest road = m_course.NearestTo(place);
    Course::Around around = m_course.AroundOf(place, m_plan.verge);
    float beyondVerge = std::max(road.gap - m_plan.verge, 0.f);
    float height = std::lerp(road.height, around.height, glm::smoothstep(0.f, 7.f, beyondVerge)) +
                   Relief(place, beyondVerge, around.side);
    height += std::min(std::abs(around.height - road.height), 6.f) * 0.35f * Patches(place, 10, 7) *
              glm::smoothstep(0.f, 5.f, beyondVerge);  // crags between two stretches of the road
    Spot spot{{place.x, height, place.y}, road.gap, 0, kNoWater};
    // Each basin works on the height and water that the previous ones left. The rise is computed
    // afterwards, so that it includes the flooding.
    for (const TrackPlan::Basin& basin : m_basins) {
        Flood(basin, spot);
    }
    spot.rise = spot.position.y - around.height;
    return spot;
}

float Land::Relief(glm::vec2 place, float beyondVerge, float side) const {
    if (beyondVerge == 0) {
        return 0;
    }
    // The constant raises the hills, so that more of the land lies above the road than below it.
    float hills = Patches(place, m_plan.hillSize, 1) + 0.3f * Patches(place, m_plan.hillSize / 2.7f, 2) + 0.45f;
    float mountains = glm::smoothstep(220.f, 1700.f, beyondVerge);
    return m_plan.hills * hills * glm::smoothstep(0.f, m_plan.hillSize * 0.45f, beyondVerge) +
           Bank(place, beyondVerge, side) + (mountains > 0 ? m_plan.mountains * mountains * Ridges(place) : 0);
}

float Land::Bank(glm::vec2 place, float beyondVerge, float side) const {
    float up = std::clamp(
        beyondVerge / m_plan.bankWidth * (1 + 0.35f * Patches(place, 45, 5) + 0.13f * Patches(place, 11, 6)), 0.f, 1.f);
    if (m_plan.terraces > 0) {
        float steps = up * static_cast<float>(m_plan.terraces);
        // Each terrace climbs in the first 30% of its width and is flat after that. With 4
        // terraces, 0.35 becomes 1.4 steps, of which the second is already climbed, so the result
        // is 0.5.
        up = (std::floor(steps) + glm::smoothstep(0.f, 0.3f, glm::fract(steps))) / static_cast<float>(m_plan.terraces);
    } else {
        // Steep at the road and level at the top: halfway, the bank has reached 75% of its height.
        up *= 2 - up;
    }
    return std::lerp(m_plan.banks.x, m_plan.banks.y, side / 2 + 0.5f) * up;
}

void Land::Flood(const TrackPlan::Basin& basin, Spot& spot) const {
    float outside = DistanceTo(basin, OnMap(spot.position));
    float height = spot.position.y;
    if (basin.shore > 0) {
        // The shore is wider where the land is high, so that mountains don't drop into the water.
        float shore = basin.shore + 2.5f * std::abs(height - basin.level);
        // The bed slopes down to its full depth within half the width of the shore.
        float bed = basin.level - basin.depth * std::min(-outside / basin.shore * 2, 1.f);
        height = outside < 0 ? bed : std::lerp(basin.level, height, glm::smoothstep(-0.15f * shore, shore, outside));
    } else {
        // A quay drops straight to the bed. The land behind it is at height 0 for 40 metres and
        // regains its own height by 540 metres.
        height = outside < 0 ? basin.level - basin.depth : height * glm::smoothstep(0.f, 1.f, (outside - 40) / 500);
    }
    if (spot.Depth() > 0) {  // this basin's bank must not rise in the water of another
        height = std::min(height, spot.position.y);
    }
    // Leaves the ground at the road's edge as it is, and applies fully from 4 metres on. The road
    // in a ford thus stays at its height, below the water.
    spot.position.y = std::lerp(spot.position.y, height, glm::smoothstep(0.2f, 4.f, spot.gap));
    // The water level sinks with the distance, so that the surface dives under the land. At a quay
    // it stays level for 2 metres first, then drops 1 metre per metre.
    float sunk = basin.shore > 0 ? 0.12f * std::max(outside, 0.f) : std::max(outside - 2, 0.f);
    spot.water = std::max(spot.water, basin.level - sunk);
}

}  // namespace gridlane
