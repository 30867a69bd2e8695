// The shadows of all that stands still: one picture of depths, seen from the sun.
#pragma once

#include <glm/vec3.hpp>
#include <span>

namespace engine {

/// A Light has them drawn. Shaders include "shadows", which does nothing while there are none.
class Shadows {
public:
    /// Draws the shadows of every MeshRenderer that casts them, onto the smallest box around those places. Returns
    /// false when it has only made the texture for them, which is work enough for one frame: call it again in the next
    /// one. Until then there is no shadow in the texture. Shaders read it all the same, because the driver would have
    /// to compile them once more for a frame without it.
    static bool Draw(glm::vec3 lightDirection, std::span<const glm::vec3> places, int pixels);
    static void Clear();

    /// Whether shaders use the shadows. A picture that can do without them switches them off; they are kept for the
    /// next one.
    static bool AreShown();
    static void Show(bool shown);
};

}  // namespace engine
