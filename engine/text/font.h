// Typefaces of the interface.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

class FontFace;

/// A family of typefaces with its fallbacks: characters that the first file lacks come from the next ones.
/// data/fonts/fonts.json lists the families; Assets::Get<Font>("Inter") finds one.
class Font : public Object {
    DESCRIBE(Font, Object, name)
public:
    std::string name;

    Font() = default;
    Font(std::vector<std::shared_ptr<FontFace>> regular, std::vector<std::shared_ptr<FontFace>> bold)
        : m_regular(std::move(regular)), m_bold(std::move(bold)) {}

    /// The font of labels that name no other. It also draws the game's icons, by these characters: [ ] ^ { } ÷ ¬ Ɨ.
    static const std::shared_ptr<Font>& Default();

    /// The first typeface of the family that has the character; the main one if none has.
    const FontFace& FaceFor(char32_t character, bool bold) const;
    /// The typeface that decides the height of lines.
    const FontFace& MainFace(bool bold) const;

private:
    const FontFace* FindFace(char32_t character, bool bold) const;

    std::vector<std::shared_ptr<FontFace>> m_regular;
    std::vector<std::shared_ptr<FontFace>> m_bold;
};

}  // namespace engine
