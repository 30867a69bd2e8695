// What is seen all around a place: for things that mirror their surroundings.
#pragma once

#include <array>
#include <functional>
#include <glm/vec3.hpp>

#include "engine/view/texture.h"

namespace engine {

/// Shaders read it as a samplerCube, by a direction. Its smaller copies are what a dull surface mirrors.
class CubeMap : public Texture {
    DESCRIBE(CubeMap, Texture)
public:
    CubeMap() = default;
    /// `seen` is asked for each pixel of the six faces, with a direction of length 1.
    CubeMap(int faceSize, const std::function<Color(glm::vec3 direction)>& seen);

    unsigned Binding() const override;

protected:
    void Create() const override;

private:
    std::array<Picture, 6> m_faces;
};

}  // namespace engine
