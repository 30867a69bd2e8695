#include "engine/view/sprite.h"

namespace engine {

DESCRIBED(Sprite)

Sprite::Sprite(std::shared_ptr<Texture> whole) : texture(std::move(whole)), size(texture->Size()) {}

glm::vec4 Sprite::OuterUV() const {
    glm::vec2 whole = texture->Size();
    return {corner / whole, (corner + size) / whole};
}

}  // namespace engine
