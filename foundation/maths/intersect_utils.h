#pragma once

#include <glm/vec2.hpp>

namespace gridlane {

class IntersectUtils {
public:
    /// Whether the segments p1-p2 and p3-p4 meet. Touching ends count; parallel segments never do.
    static bool DoLineSegmentsIntersect(glm::vec2 p1, glm::vec2 p2, glm::vec2 p3, glm::vec2 p4) {
        float whole = (p2.y - p1.y) * (p3.x - p4.x) - (p2.x - p1.x) * (p3.y - p4.y);
        float alongFirst = (p1.x - p3.x) * (p3.y - p4.y) - (p1.y - p3.y) * (p3.x - p4.x);
        float alongSecond = (p2.x - p1.x) * (p1.y - p3.y) - (p2.y - p1.y) * (p1.x - p3.x);
        auto isWithin = [&](float part) { return whole > 0 ? 0 <= part && part <= whole : whole <= part && part <= 0; };
        return whole != 0 && isWithin(alongFirst) && isWithin(alongSecond);
    }
};

}  // namespace gridlane
