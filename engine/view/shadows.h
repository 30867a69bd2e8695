// The shadows of all that stands still: one picture of depths, seen from the sun.
#pragma once

#include <glm/vec3.hpp>
#include <span>

namespace engine {

/// A Light asks for them. Shaders include "shadows", which does nothing while there are none.
class Shadows {
public:
    /// Of every MeshRenderer that casts shadows, onto the smallest box around those places. False when it has only made
    /// the room for them, which is work enough for a frame: the next one has to ask again.
    static bool Draw(glm::vec3 lightDirection, std::span<const glm::vec3> places, int pixels);
    static void Clear();

    /// Switched off for a picture that can do without, they are kept for the next one.
    static bool AreShown();
    static void Show(bool shown);
};

}  // namespace engine
