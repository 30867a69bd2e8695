// Reads the tags in texts: <color=#rrggbbaa> or <font color='#rrggbb'>, <b> and <size=...>, each with its closing tag.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/view/color.h"

namespace engine {

struct TaggedText {
    struct Style {
        Color32 color;
        float size;
        bool bold;
        friend bool operator==(const Style&, const Style&) = default;
    };
    /// A stretch of characters in one style. It ends where the next run begins.
    struct Run {
        size_t first;
        Style style;
    };

    std::u32string characters;
    std::vector<Run> runs;  // the first one begins at 0

    /// Splits a text into characters and styles. What isn't a known tag, or is a closing tag without an opening one,
    /// stays as text.
    static TaggedText Read(std::string_view text, const TaggedText::Style& base, bool readsTags = true);
};

/// Broken UTF-8 becomes the replacement character.
std::u32string ToCharacters(std::string_view utf8);
std::string ToUtf8(std::u32string_view characters);

}  // namespace engine
