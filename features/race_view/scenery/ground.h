// The land as a mesh of triangles, which are small near the road and large on the horizon.
#pragma once

#include <vector>

#include "features/race_view/scenery/land.h"
#include "features/race_view/scenery/map_grid.h"

namespace gridlane {

/// All triangles form a single mesh. The distance between its points grows with their distance from the road. The
/// points at the edge of the road belong to it too, so that ground and road meet exactly and neither covers the other.
class Ground {
public:
    static constexpr float kReach = 2700;  // metres from the road to where the ground ends in the haze
    static constexpr float kNear = 480;    // metres from the road up to which things stand on the ground

    Ground(const Course& course, const TrackPlan& plan, float mountains);

    const std::vector<Land::Spot>& Spots() const { return m_spots; }
    /// There are three indexes of spots for each triangle. The area of the road has triangles too.
    const std::vector<uint32_t>& Triangles() const { return m_triangles; }
    /// `triangle` is the index of its first corner in Triangles().
    bool IsRoad(size_t triangle) const;
    glm::vec3 NormalOf(size_t triangle) const;

    struct Footing {
        float height;
        float evenness;  // from 1 for flat ground to 0 for a wall
        float depth;     // the depth of the water here; negative on land
    };
    /// Computed from the triangles themselves, so that nothing floats above the ground.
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
