#pragma once

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace gridlane {

/// Of length 1; zero for a way that is too short to have a direction.
inline glm::vec3 DirectionOf(glm::vec3 way) {
    float length = glm::length(way);
    return length > 0.00001f ? way / length : glm::vec3(0);
}

/// From one rotation towards another, the short way; cheaper than at an even pace. The share is kept from 0 to 1.
inline glm::quat Blend(const glm::quat& from, const glm::quat& to, float share) {
    share = glm::clamp(share, 0.f, 1.f);
    return glm::normalize(from * (1 - share) + to * (glm::dot(from, to) < 0 ? -share : share));
}

}  // namespace gridlane
