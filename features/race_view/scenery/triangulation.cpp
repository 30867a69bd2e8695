#include "features/race_view/scenery/triangulation.h"

#include <boost/polygon/voronoi.hpp>

namespace gridlane {

std::vector<uint32_t> Triangulate(std::span<const glm::vec2> points) {
    boost::polygon::default_voronoi_builder builder;
    for (glm::vec2 point : points) {
        builder.insert_point(static_cast<int>(std::lround(point.x * 100)),
                             static_cast<int>(std::lround(point.y * 100)));
    }
    boost::polygon::voronoi_diagram<double> diagram;
    builder.construct(&diagram);

    // Points whose cells meet at a corner form a triangle or, when there are more than three, a fan of triangles.
    std::vector<uint32_t> triangles;
    for (const auto& corner : diagram.vertices()) {
        auto pointOf = [](const auto* edge) { return static_cast<uint32_t>(edge->cell()->source_index()); };
        const auto* first = corner.incident_edge();
        for (const auto* edge = first->rot_next(); edge->rot_next() != first; edge = edge->rot_next()) {
            triangles.insert(triangles.end(), {pointOf(first), pointOf(edge->rot_next()), pointOf(edge)});
        }
    }
    return triangles;
}

}  // namespace gridlane
