/*
 * Builds the surface of the land as triangles and tells how high, even and wet it is at any place.
 * The constructor collects points from the road's edges, the roadside, the shores and the open
 * land, gets a spot from Land for each, and joins them. Points and spots share their indices, with
 * the edges first, so nothing may be sorted or removed in between. IndexTriangles comes last and
 * fills the grid with which At finds the triangle below a place.
 */
#include "features/race_view/scenery/ground.h"

#include "features/race_view/scenery/chance.h"
#include "features/race_view/scenery/triangulation.h"

namespace gridlane {

namespace {

constexpr float kShoulder = 2.2f;  // metres from the road's edge to the next points; leaves its border intact
// How far inside the road's edge, in metres, the middle of a triangle must lie to count as road.
constexpr float kOnTheEdge = 0.15f;

float Cross(glm::vec2 a, glm::vec2 b) {
    return a.x * b.y - a.y * b.x;
}

}  // namespace

Ground::Ground(const Course& course, const TrackPlan& plan, float mountains)
    : m_course(course), m_land(course, plan, mountains), m_trianglesAt(course.GetBounds(), kNear, 16) {
    std::vector<glm::vec3> edges;
    std::vector<glm::vec2> points;
    for (float along = course.Begin(); along <= course.End(); along += Course::kStep) {
        for (float side : {-1.f, 1.f}) {
            edges.push_back(course.At(along, side * course.HalfWidth()));
            points.push_back(OnMap(edges.back()));
        }
    }
    AddRoadside(points);
    AddShores(points);
    AddOpenLand(points, plan.land.detail);

    for (glm::vec2 point : points) {
        m_spots.push_back(m_land.At(point));
    }
    for (size_t i = 0; i < edges.size(); ++i) {  // these must match the road exactly
        m_spots[i].position = edges[i];
        // A gap of exactly 0 lets IsRoad accept these points as corners of the road.
        m_spots[i].gap = 0;
    }
    m_triangles = Triangulate(points);
    IndexTriangles();
}

void Ground::AddRoadside(std::vector<glm::vec2>& points) const {
    // Starts one metre in and takes every second step, so these points lie between those on the
    // edge, not beside them.
    for (float along = m_course.Begin() + 1; along < m_course.End(); along += 2 * Course::kStep) {
        for (float side : {-1.f, 1.f}) {
            points.push_back(OnMap(m_course.At(along, side * (m_course.HalfWidth() + kShoulder))));
        }
    }
}

/// A quay needs points at its top and at its foot. A natural shore needs only a few more than the land around it.
void Ground::AddShores(std::vector<glm::vec2>& points) const {
    for (const TrackPlan::Basin& basin : m_land.Basins()) {
        // Negative rings lie in the basin, positive ones around it. The two rings of a quay are
        // 0.4 metres apart, which makes its wall steep.
        std::vector<float> rings = basin.shore > 0 ? std::vector{-9.f, -4.f, 1.f, 6.f} : std::vector{-0.2f, 0.2f};
        for (int side = 0; side < 4; ++side) {
            int axis = side % 2;
            for (float at = -1, step = 0; at < 1; at += step / (basin.size[axis] / 2)) {
                float gap = 0;
                for (float ring : rings) {
                    glm::vec2 own = (basin.size / 2.f + ring) * (side < 2 ? 1.f : -1.f);
                    // The signs make the four sides one circuit. Each begins at the corner where
                    // the last one ended and leaves out its own end, so corners aren't added
                    // twice.
                    own[axis] *= axis == 0 ? at : -at;
                    glm::vec2 place = Land::FromBasin(basin, own);
                    gap = m_course.NearestTo(place).gap;
                    // Closer points would crowd those at the roadside.
                    if (gap > 2 * kShoulder && gap < kReach) {
                        points.push_back(place);
                    }
                }
                // Points get sparser away from the road: at 160 metres they are 15 metres apart on
                // a natural shore and 6 on a quay.
                step = basin.shore > 0 ? 5 + std::max(gap, 0.f) / 16 : 2 + std::max(gap, 0.f) / 40;
            }
        }
    }
}

/// Squares are quartered until they are small enough for their distance from the road. Each then gets one point.
void Ground::AddOpenLand(std::vector<glm::vec2>& points, float detail) const {
    constexpr float kCoarsest = 130;
    Chance chance(1);
    std::vector<std::pair<glm::vec2, float>> squares{{OnMap(m_course.GetBounds().Center()), detail * 2048}};
    while (!squares.empty()) {
        auto [middle, size] = squares.back();
        squares.pop_back();
        float gap = m_course.NearestTo(middle).gap;
        // No corner is farther from the middle than 0.71 times the size, so such a square is
        // entirely out of reach.
        if (gap - size > kReach) {
            continue;
        }
        // The 0.7 accounts for the corner nearest to the road. With a detail of 4 and a gap of
        // 200, a square of 32 metres exceeds its limit of about 31 and is split, while one of 16
        // metres is kept.
        if (size > std::min(detail * 1.1f + 0.15f * std::max(gap - size * 0.7f, 0.f), kCoarsest)) {
            for (glm::vec2 quarter : {glm::vec2(-1, -1), glm::vec2(-1, 1), glm::vec2(1, -1), glm::vec2(1, 1)}) {
                squares.emplace_back(middle + quarter * (size / 4), size / 2);
            }
            continue;
        }
        // Moves the point at random to hide the grid, but keeps it inside its square.
        glm::vec2 place = middle + size * glm::vec2{chance.Between(-0.35f, 0.35f), chance.Between(-0.35f, 0.35f)};
        if (m_course.NearestTo(place).gap > 1.8f * kShoulder && !m_land.IsAtQuay(place, 2 + gap / 30)) {
            points.push_back(place);
        }
    }
}

void Ground::IndexTriangles() {
    for (uint32_t i = 0; i < m_triangles.size(); i += 3) {
        glm::vec2 a = OnMap(m_spots[m_triangles[i]].position);
        glm::vec2 b = OnMap(m_spots[m_triangles[i + 1]].position);
        glm::vec2 c = OnMap(m_spots[m_triangles[i + 2]].position);
        // Enters the triangle in each square that its bounding box touches. That can be too many,
        // so At still tests the exact shape.
        m_trianglesAt.ForEach(glm::min(a, glm::min(b, c)), glm::max(a, glm::max(b, c)),
                              [i](std::vector<uint32_t>& square, glm::vec2) { square.push_back(i); });
    }
}

bool Ground::IsRoad(size_t triangle) const {
    glm::vec2 middle(0);
    for (size_t i = triangle; i < triangle + 3; ++i) {
        if (m_spots[m_triangles[i]].gap > 0) {
            return false;
        }
        middle += OnMap(m_spots[m_triangles[i]].position) / 3.f;
    }
    // Three points on the same edge of a bend can form a triangle beside the road, so the corners
    // alone don't decide.
    return m_course.NearestTo(middle).gap < -kOnTheEdge;
}

glm::vec3 Ground::NormalOf(size_t triangle) const {
    auto corner = [&](size_t i) { return m_spots[m_triangles[triangle + i]].position; };
    glm::vec3 normal = glm::cross(corner(1) - corner(0), corner(2) - corner(0));
    // A triangle without area has no normal, and normalizing zero would give invalid numbers.
    return normal.y > 0 ? glm::normalize(normal) : glm::vec3(0, 1, 0);
}

Ground::Footing Ground::At(glm::vec2 place) const {
    static const std::vector<uint32_t> kNone;
    const std::vector<uint32_t>* near = m_trianglesAt.Find(place);
    for (uint32_t triangle : near ? *near : kNone) {
        const Land::Spot& a = m_spots[m_triangles[triangle]];
        const Land::Spot& b = m_spots[m_triangles[triangle + 1]];
        const Land::Spot& c = m_spots[m_triangles[triangle + 2]];
        glm::vec2 toA = OnMap(a.position) - place, toB = OnMap(b.position) - place, toC = OnMap(c.position) - place;
        // Each share is twice the area of the triangle opposite a corner. At corner a they become
        // 1, 0 and 0 once divided by the whole, so its height counts fully.
        glm::vec3 shares(Cross(toC, toB), Cross(toA, toC), Cross(toB, toA));
        float whole = shares.x + shares.y + shares.z;
        // The small tolerance keeps a place on the border of two triangles from being missed by
        // both through rounding.
        if (whole > 0 && std::min({shares.x, shares.y, shares.z}) >= -0.0001f * whole) {
            shares /= whole;
            return {glm::dot(shares, glm::vec3(a.position.y, b.position.y, c.position.y)), NormalOf(triangle).y,
                    glm::dot(shares, glm::vec3(a.Depth(), b.Depth(), c.Depth()))};
        }
    }
    // Outside the triangles the land itself gives the height, and the ground counts as level.
    Land::Spot spot = m_land.At(place);
    return {spot.position.y, 1, spot.Depth()};
}

}  // namespace gridlane
