#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace gridlane {

/// The Delaunay triangulation of points on the map, which are rounded to centimetres. Each triangle has three indexes,
/// clockwise when seen from above.
std::vector<uint32_t> Triangulate(std::span<const glm::vec2> points);

}  // namespace gridlane
