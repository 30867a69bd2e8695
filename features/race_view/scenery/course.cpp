/*
 * Turns the track's curve into a list with one entry per metre, and answers questions about places
 * from that list. The constructor adds a straight run-up and run-out, then FindDirections derives
 * the sideways directions, bends and bounds, for which the positions must be complete. Afterwards
 * the list stays as it is. Queries by distance find their entry through MetreAt, while NearestTo
 * goes the other way, from a place on the map to a distance.
 */
#include "features/race_view/scenery/course.h"

#include <glm/gtx/norm.hpp>

namespace gridlane {

namespace {

constexpr size_t kCoarseStep = 8;  // a search first looks only at every eighth metre

// Drops the fraction, then rounds down to a multiple of kStep: 7.9 becomes 7, then 6.
int InSteps(float metres) {
    return static_cast<int>(metres) / Course::kStep * Course::kStep;
}

}  // namespace

Course::Course(const ChallengeDataSpline& spline, const TrackPlan::RoadPlan& road)
    : m_runUp(InSteps(road.runUp)), m_finish(static_cast<float>(spline.Length() - 1)), m_halfWidth(road.width / 2) {
    const std::vector<SplinePoint>& points = spline.SplinePoints();
    constexpr int kStraight = 8;  // metres at each end from which its direction is taken
    // The directions at the ends are taken from points[8] and its counterpart at the back, so at
    // least nine points are needed.
    if (spline.Length() <= kStraight) {
        throw std::invalid_argument("A road needs a longer curve");
    }
    const SplinePoint& first = points.front();
    const SplinePoint& last = points.back();
    glm::vec3 back = (first.m_pos - points[kStraight].m_pos) / float{kStraight};
    glm::vec3 on = (last.m_pos - points[points.size() - 1 - kStraight].m_pos) / float{kStraight};
    // Counts down, so that the farthest point comes first and the start line ends up at index
    // m_runUp, as MetreAt expects.
    for (int i = m_runUp; i > 0; --i) {
        m_metres.push_back({.position = first.m_pos + back * static_cast<float>(i), .surface = first.m_surfaceIndex});
    }
    for (const SplinePoint& point : points) {
        m_metres.push_back(
            {.position = point.m_pos, .surface = point.m_surfaceIndex, .bump = std::max(point.m_rampAngle, 0.f)});
    }
    // Makes the end an even number of metres from the start line. With a finish at 101 and a
    // run-out of 20, 121 is cut to 120, which adds 19 points. The run-up is even too, so steps of
    // kStep from Begin land exactly on End.
    for (int i = 1; i <= InSteps(m_finish + road.runOut) - static_cast<int>(m_finish); ++i) {
        m_metres.push_back({.position = last.m_pos + on * static_cast<float>(i), .surface = last.m_surfaceIndex});
    }
    FindDirections();
}

void Course::FindDirections() {
    constexpr int kReach = 2;  // points are rounded to centimetres, so the next one is too close
    auto clamped = [&](ptrdiff_t i) -> Metre& {
        return m_metres[std::clamp<ptrdiff_t>(i, 0, std::ssize(m_metres) - 1)];
    };
    m_bounds = {m_metres[0].position, m_metres[0].position};
    for (ptrdiff_t i = 0; i < std::ssize(m_metres); ++i) {
        glm::vec3 ahead = clamped(i + kReach).position - clamped(i - kReach).position;
        m_metres[i].right = glm::normalize(glm::vec3(ahead.z, 0, -ahead.x));
        m_bounds.Include(m_metres[i].position);
    }
    // Needs a second pass, because it compares the directions of entries on both sides. Over 4
    // metres of a bend with a radius of 100 metres the direction turns by about 0.04, which gives
    // 0.01.
    for (ptrdiff_t i = 0; i < std::ssize(m_metres); ++i) {
        m_metres[i].bend = glm::cross(clamped(i - kReach).right, clamped(i + kReach).right).y / (2 * kReach);
    }
}

const Course::Metre& Course::MetreAt(float along) const {
    return m_metres[static_cast<size_t>(std::clamp(along, Begin(), End()) - Begin())];
}

glm::vec3 Course::At(float along, float across) const {
    // Stops one metre before the end so that there is a next point. The share below isn't clamped,
    // so places beyond either end continue in a straight line.
    float before = std::clamp(std::floor(along), Begin(), End() - 1);
    return glm::mix(MetreAt(before).position, MetreAt(before + 1).position, along - before) + Right(along) * across;
}

glm::vec3 Course::Right(float along) const {
    return glm::mix(MetreAt(along).right, MetreAt(along + 1).right, glm::fract(along));
}

glm::vec3 Course::Up(float along) const {
    return glm::normalize(glm::cross(At(along + 2) - At(along - 2), Right(along)));
}

// A road along the z axis has its right at (1, 0, 0), which gives 0 degrees. One along the x axis
// has it at (0, 0, -1), which gives 90.
float Course::Heading(float along) const {
    glm::vec3 right = Right(along);
    return glm::degrees(std::atan2(-right.z, right.x));
}

Course::Nearest Course::NearestTo(glm::vec2 place) const {
    size_t best = 0;
    float least = std::numeric_limits<float>::max();
    auto search = [&](size_t from, size_t to, size_t step) {
        for (size_t i = from; i < std::min(to, m_metres.size()); i += step) {
            if (float distance = glm::distance2(OnMap(m_metres[i].position), place); distance < least) {
                least = distance;
                best = i;
            }
        }
    };
    search(0, m_metres.size(), kCoarseStep);
    // Looks at each metre around the best coarse match. The inner minimum keeps the unsigned index
    // from wrapping below zero near the beginning.
    search(best - std::min(best, kCoarseStep), best + kCoarseStep, 1);

    const Metre& metre = m_metres[best];
    // How far the place lies ahead of the metre found. Up to half a metre of it is used, which
    // gives a position between two entries.
    float ahead = glm::dot(place - OnMap(metre.position), glm::vec2(-metre.right.z, metre.right.x));
    float along = std::clamp(Begin() + static_cast<float>(best) + std::clamp(ahead, -0.5f, 0.5f), Begin(), End());
    glm::vec3 middle = At(along);
    return {along, glm::distance(OnMap(middle), place) - m_halfWidth, middle.y};
}

Course::Around Course::AroundOf(glm::vec2 place, float verge) const {
    Around sum{0, 0};
    float weights = 0;
    for (size_t i = 0; i < m_metres.size(); i += kCoarseStep) {
        glm::vec2 way = place - OnMap(m_metres[i].position);
        float distance = glm::length(way) + 0.01f;
        // The added 4 keeps the weight finite, and equal for all points whose road or verge
        // contains the place.
        float gap = std::max(distance - m_halfWidth - verge, 0.f) + 4;
        float weight = 1 / (gap * gap * gap);
        sum.height += m_metres[i].position.y * weight;
        sum.side += glm::dot(way, OnMap(m_metres[i].right)) / distance * weight;
        weights += weight;
    }
    // The factor lets the side reach its limit of 1 once the average is about 0.71, rather than
    // only for a place exactly to the right of everything.
    return {sum.height / weights, std::clamp(1.4f * sum.side / weights, -1.f, 1.f)};
}

}  // namespace gridlane
