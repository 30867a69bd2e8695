// The land as triangles: small ones at the road, large ones on the horizon.
#pragma once

#include <vector>

#include "features/race_view/scenery/land.h"
#include "features/race_view/scenery/map_grid.h"

namespace gridlane {

/// One net over points whose spacing grows with their distance from the road. The road's own edge points are among
/// them, so that ground and road share their border and neither lies under the other.
class Ground {
public:
    static constexpr float kReach = 2700;  // from the road to where it ends in the haze
    static constexpr float kNear = 480;    // things stand on it so far from the road

    Ground(const Course& course, const TrackPlan& plan, float mountains);

    const std::vector<Land::Spot>& Spots() const { return m_spots; }
    /// Three spots each, also where the road is.
    const std::vector<uint32_t>& Triangles() const { return m_triangles; }
    /// For the triangle that begins at that index.
    bool IsRoad(size_t triangle) const;
    glm::vec3 NormalOf(size_t triangle) const;

    struct Footing {
        float height;
        float evenness;  // 1 on the flat, 0 on a wall
        float depth;     // of the water over it; below 0 on land
    };
    /// On the very triangles, so that nothing floats.
    Footing At(glm::vec2 place) const;

private:
    void AddRoadside(std::vector<glm::vec2>& points) const;
    void AddShores(std::vector<glm::vec2>& points) const;
    void AddOpenLand(std::vector<glm::vec2>& points, float detail) const;
    void IndexTriangles();

    const Course& m_course;
    Land m_land;
    std::vector<Land::Spot> m_spots;
    std::vector<uint32_t> m_triangles;
    MapGrid<std::vector<uint32_t>> m_trianglesAt;
};

}  // namespace gridlane
