#pragma once

#include <glm/geometric.hpp>
#include <glm/vec3.hpp>

namespace gridlane {

/// Of length 1; zero for a way that is too short to have a direction.
inline glm::vec3 DirectionOf(glm::vec3 way) {
    float length = glm::length(way);
    return length > 0.00001f ? way / length : glm::vec3(0);
}

}  // namespace gridlane
