#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace gridlane {

/// Delaunay's triangles over points of the map, to the centimetre: three indices each, clockwise when seen from above.
std::vector<uint32_t> Triangulate(std::span<const glm::vec2> points);

}  // namespace gridlane
