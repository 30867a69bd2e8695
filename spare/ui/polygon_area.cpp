#include "spare/ui/polygon_area.h"

namespace gridlane {

DESCRIBED(PolygonArea)

bool PolygonArea::Contains(glm::vec2 point) const {
    // A line to the right crosses an odd number of edges if it begins inside.
    bool isInside = false;
    for (size_t i = 0; i < points.size(); ++i) {
        glm::vec2 a = points[i];
        glm::vec2 b = points[(i + 1) % points.size()];
        if ((a.y > point.y) != (b.y > point.y) && point.x < std::lerp(a.x, b.x, (point.y - a.y) / (b.y - a.y))) {
            isInside = !isInside;
        }
    }
    return isInside;
}

}  // namespace gridlane
