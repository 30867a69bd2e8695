#pragma once

#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace gridlane {

/// The direction of a way, with length 1; zero for a way that is too short to have one.
inline glm::vec3 DirectionOf(glm::vec3 way) {
    float length = glm::length(way);
    return length > 0.00001f ? way / length : glm::vec3(0);
}

/// The rotation at a share of the way from one to another, the short way round. It is cheaper than a turn at an even
/// pace. The share is clamped to 0..1.
inline glm::quat Blend(const glm::quat& from, const glm::quat& to, float share) {
    share = glm::clamp(share, 0.f, 1.f);
    return glm::normalize(from * (1 - share) + to * (glm::dot(from, to) < 0 ? -share : share));
}

}  // namespace gridlane
