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
    bool cutsOff = false;  // lines that don't fit the height are left out
    TextAlignment alignment = TextAlignment::UpperLeft;
    float lineSpacing = 1;
};

/// One letter, or several that are written as one sign. Positions are in the area that the text was laid out for: its
/// upper left corner is (0, 0), y grows upwards.
struct PlacedGlyph {
    const FontFace* face;
    uint32_t glyph;
    float size;
    glm::vec2 position;  // of its origin on the base line
    float advance;
    Color32 color;
    int character;  // index of its first one in the text without tags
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
    int characters = 0;         // of the text without its tags
    int visibleCharacters = 0;  // of these, those that aren't cut off

    static constexpr float kEndless = std::numeric_limits<float>::infinity();
    /// Along an endless side nothing is wrapped, cut off or aligned.
    static TextLayout Make(std::string_view text, const TextStyle& style, glm::vec2 area = {kEndless, kEndless});

    /// The foot of a caret that stands before a character.
    glm::vec2 CaretAt(int character) const;
    /// The character before which a caret lands that is put at a place.
    int CharacterAt(glm::vec2 place) const;
};

}  // namespace engine
