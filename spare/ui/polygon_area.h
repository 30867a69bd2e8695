// A shape other than a rectangle, for the pointer to hit.
#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/component.h"

namespace gridlane {

/// The corners are in the object's own space and follow each other around the shape, which need not be convex.
class PolygonArea : public Component {
    DESCRIBE(PolygonArea, Component, points)
public:
    std::vector<glm::vec2> points;

    bool Contains(glm::vec2 point) const;
};

}  // namespace gridlane
