/*
 * Makes sprites loadable by name, from a JSON description or as the whole of a texture, and works
 * out where a sprite lies in its texture.
 */
#include "engine/view/sprite.h"

#include "engine/assets/assets.h"
#include "engine/assets/authored.h"
#include "engine/core/file.h"
#include "engine/core/json.h"

namespace engine {

DESCRIBED(Sprite)

namespace {

const bool s_loadable = Assets::Register<Sprite>(
    {"sprites",
     {".json"},
     [](const std::filesystem::path& file, const std::string&) -> Assets::Maker {
         return [file, json = ParseJson(File::Read(file).value_or(""))] {
             auto sprite = std::make_shared<Sprite>(Assets::Get<Texture>(json.at("texture").get<std::string>()));
             // Comes after the constructor, so that the file's fields replace the whole-texture
             // size set there.
             AuthoredReader(file.string()).ReadFields(*sprite, json);
             return sprite;
         };
     },
     [](const std::string& name) -> std::shared_ptr<Object> {
         std::shared_ptr<Texture> whole = Assets::Get<Texture>(name);
         return whole ? std::make_shared<Sprite>(whole) : nullptr;
     }});

}  // namespace

// The size is read from the member, since the parameter has been moved from; texture must stay
// declared before size.
Sprite::Sprite(std::shared_ptr<Texture> whole)
    : texture(std::move(whole)), size(texture ? texture->Size() : glm::ivec2(0)) {}

bool Sprite::IsInItsTexture() const {
    glm::vec2 end = corner + size;
    return texture && corner.x >= 0 && corner.y >= 0 && size.x >= 0 && size.y >= 0 &&
           end.x <= static_cast<float>(texture->Width()) && end.y <= static_cast<float>(texture->Height());
}

// Needs a texture. In one of 200 by 100 pixels, corner (50, 0) and size (100, 50) give (0.25, 0,
// 0.75, 0.5).
glm::vec4 Sprite::OuterUV() const {
    glm::vec2 whole = texture->Size();
    return {corner / whole, (corner + size) / whole};
}

}  // namespace engine
