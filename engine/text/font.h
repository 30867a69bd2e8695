// Typefaces of the interface.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

class FontFace;

/// A family with its fallbacks: what the first file lacks comes from the next ones. data/fonts/fonts.json lists them;
/// Assets::Get<Font>("Inter") finds them.
class Font : public Object {
    DESCRIBE(Font, Object, name)
public:
    std::string name;

    Font() = default;
    Font(std::vector<std::shared_ptr<FontFace>> regular, std::vector<std::shared_ptr<FontFace>> bold)
        : m_regular(std::move(regular)), m_bold(std::move(bold)) {}

    /// What labels use that name no other. It draws the game's icons: [ ] ^ { } ÷ ¬ Ɨ.
    static const std::shared_ptr<Font>& Default();

    /// The first face that has the character, or else the main one.
    const FontFace& FaceFor(char32_t character, bool bold) const;
    /// The one that sets the height of lines.
    const FontFace& MainFace(bool bold) const;

private:
    const FontFace* FindFace(char32_t character, bool bold) const;

    std::vector<std::shared_ptr<FontFace>> m_regular;
    std::vector<std::shared_ptr<FontFace>> m_bold;
};

}  // namespace engine
