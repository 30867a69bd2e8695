// Breaks texts into lines and places their letters.
#pragma once

#include <glm/vec2.hpp>
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/text/font.h"
#include "engine/view/color.h"

namespace engine {

NAMED_ENUM(TextAlignment, int, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)

struct TextStyle {
    std::shared_ptr<Font> font{};  // none: the default one
    float size = 22;
    Color32 color{};
    bool bold = false;
    bool readsTags = true;
    bool wraps = true;
    bool cutsOff = false;  // leaves out the lines that don't fit the height
    TextAlignment alignment = TextAlignment::UpperLeft;
    float lineSpacing = 1;
};

/// One letter, or several that are written as one sign. Positions are relative to the upper left corner of the text's
/// area; y grows upwards.
struct PlacedGlyph {
    const FontFace* face;
    uint32_t glyph;
    float size;
    glm::vec2 position;  // the glyph's origin, on the base line
    float advance;
    Color32 color;
    int character;  // index of its first character in the text without tags
};

struct TextLine {
    int firstCharacter;
    int endCharacter;
    float top;
    float baseline;
    float bottom;
    float left;
    float width;
};

struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    std::vector<TextLine> lines;
    glm::vec2 size{0};
    int characters = 0;         // number of characters in the text without its tags
    int visibleCharacters = 0;  // how many of them aren't cut off

    static constexpr float kEndless = std::numeric_limits<float>::infinity();
    /// Lays out a text. Along an endless side of the area nothing is wrapped, cut off or aligned.
    static TextLayout Make(std::string_view text, const TextStyle& style, glm::vec2 area = {kEndless, kEndless});

    /// The lower end of a caret that stands before this character.
    glm::vec2 CaretAt(int character) const;
    /// The character before which the caret goes when the player touches this place.
    int CharacterAt(glm::vec2 place) const;
};

}  // namespace engine
