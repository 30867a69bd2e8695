// A shape other than a rectangle, for the pointer to hit.
#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

/// Its corners are in its object's own space, one after the other around it; it need not be convex.
class PolygonArea : public Component {
    DESCRIBE(PolygonArea, Component, points)
public:
    std::vector<glm::vec2> points;

    bool Contains(glm::vec2 point) const;
};

}  // namespace engine
