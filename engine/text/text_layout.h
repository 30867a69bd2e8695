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

/// One letter, or several that are written as one sign.
struct PlacedGlyph {
    const FontFace* face;
    uint32_t glyph;
    float size;
    glm::vec2 position;  // of its origin on the base line; y grows upwards, the area's upper left corner is (0, 0)
    float advance;
    Color32 color;
    int character;  // index of its first one in the text without tags
};

struct TextLine {
    int firstCharacter;
    int endCharacter;
    float baseline;
    float left;
    float width;
    float ascent;
    float descent;
};

struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    std::vector<TextLine> lines;
    glm::vec2 size{0};          // of what is shown
    int characters = 0;         // of the text without its tags
    int visibleCharacters = 0;  // of these, those that are shown

    static constexpr float kEndless = std::numeric_limits<float>::infinity();
    static TextLayout Make(std::string_view text, const TextStyle& style, glm::vec2 area = {kEndless, kEndless});

    /// Where a caret stands before a character, on its line.
    glm::vec2 CaretAt(int character) const;
    /// The character before which a caret lands that is put at a place.
    int CharacterAt(glm::vec2 place) const;
};

/// Width of a text on one line.
float TextWidth(std::string_view text, const TextStyle& style);

}  // namespace engine
