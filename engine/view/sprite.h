// A picture, or a part of one, that images of the interface show.
#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>

#include "engine/core/describe.h"
#include "engine/view/texture.h"

namespace engine {

/// An asset: a whole picture, by the picture's name, or the part that data/sprites/<name>.json describes. All sizes are
/// in pixels of the texture.
class Sprite : public Object {
    DESCRIBE(Sprite, Object, name, texture, corner, size, border, pivot, pixelsPerUnit)
public:
    std::string name;
    std::shared_ptr<Texture> texture;
    glm::vec2 corner{0};  // the lower left one
    glm::vec2 size{0};
    glm::vec4 border{0};    // left, bottom, right, top: parts that keep their size in a sliced image
    glm::vec2 pivot{0.5f};  // share of the size
    float pixelsPerUnit = 100;

    Sprite() = default;
    /// A sprite that shows the whole texture.
    explicit Sprite(std::shared_ptr<Texture> whole);

    bool IsInItsTexture() const;
    /// Texture coordinates of the lower left and the upper right corner: x, y, z, w.
    glm::vec4 OuterUV() const;
};

}  // namespace engine
