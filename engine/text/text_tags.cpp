/*
 * Splits a UTF-8 text with tags into plain characters and runs of style, and converts between
 * UTF-8 and single characters. Read walks through the text from one '<' to the next; Opened turns
 * a known tag into a new style, based on the current one. A stack keeps the style outside each
 * open tag, so that its closing tag can bring it back.
 */
#include "engine/text/text_tags.h"

#include <unicode/utf8.h>

#include <charconv>
#include <optional>

#include "engine/view/look.h"

namespace engine {

namespace {

constexpr float kLargest = 1000;  // the largest letter size; a name that a player chose may ask for anything

std::optional<Color32> NamedColor(std::string_view name) {
    constexpr std::pair<std::string_view, Color32> kColors[] = {
        {"white", {255, 255, 255, 255}}, {"black", {0, 0, 0, 255}},     {"red", {255, 0, 0, 255}},
        {"green", {0, 128, 0, 255}},     {"blue", {0, 0, 255, 255}},    {"yellow", {255, 235, 4, 255}},
        {"orange", {255, 165, 0, 255}},  {"grey", {128, 128, 128, 255}}};
    for (const auto& [known, color] : kColors) {
        if (known == name) {
            return color;
        }
    }
    // The fixed names come first, so a color in Look can't replace one of them.
    return Look::Find(name);
}

/// The style inside an opening tag, such as "size=30"; no result when it isn't a known tag.
std::optional<TaggedText::Style> Opened(std::string_view tag, TaggedText::Style style) {
    size_t equals = std::min(tag.find('='), tag.size());
    std::string_view kind = tag.substr(0, equals);
    std::string_view value = tag.substr(std::min(equals + 1, tag.size()));
    // Quotes are removed only as a matching pair, so '#ff0000' loses them, while a value with a
    // quote on one side keeps it.
    if (value.size() > 1 && (value.front() == '"' || value.front() == '\'') && value.back() == value.front()) {
        value = value.substr(1, value.size() - 2);
    }
    if (kind == "b" && value.empty()) {
        style.bold = true;
        return style;
    }
    if (kind == "color" || kind == "font color") {
        std::optional<Color32> color = value.starts_with('#') ? ColorFromHex(value) : NamedColor(value);
        if (color) {
            style.color = *color;
            return style;
        }
    }
    if (kind == "size") {
        auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), style.size);
        // The whole value must be a number, so "30px" is refused. The limits also refuse "nan" and
        // "inf", which from_chars can read. `style` is a copy, so a failed attempt leaves the
        // caller's style as it was.
        if (error == std::errc() && end == value.data() + value.size() && style.size > 0 && style.size <= kLargest) {
            return style;
        }
    }
    return std::nullopt;
}

}  // namespace

TaggedText TaggedText::Read(std::string_view text, const Style& base, bool readsTags) {
    struct Open {
        std::string_view kind;
        Style outside;
    };
    std::vector<Open> open;
    TaggedText read;
    read.runs.push_back({0, base});
    auto change = [&read](const Style& style) {
        size_t at = read.characters.size();
        // Tags in direct succession change the same run: "<b><size=30>x" gives a single run at 0.
        // So no run is empty, and their starts keep rising, which a binary search over them needs.
        if (read.runs.back().first == at) {
            read.runs.back().style = style;
        } else {
            read.runs.push_back({at, style});
        }
    };
    while (!text.empty()) {
        size_t bracket = readsTags ? std::min(text.find('<'), text.size()) : text.size();
        read.characters += ToCharacters(text.substr(0, bracket));
        text.remove_prefix(bracket);
        size_t end = text.find('>');
        if (text.empty() || end == text.npos) {
            read.characters += ToCharacters(text);
            break;
        }
        std::string_view tag = text.substr(1, end - 1);
        if (std::optional<Style> style = Opened(tag, read.runs.back().style)) {
            // The kind ends at '=' or a space, so "font color=red" is closed by "/font".
            open.push_back({tag.substr(0, tag.find_first_of("= ")), read.runs.back().style});
            change(*style);
            text.remove_prefix(end + 1);
        } else if (!open.empty() && tag.starts_with('/') && tag.substr(1) == open.back().kind) {
            change(open.back().outside);
            open.pop_back();
            text.remove_prefix(end + 1);
        } else {
            // Only the bracket becomes text, and reading goes on right behind it. So in "<<b>x"
            // the first '<' is shown and the tag after it still works.
            read.characters += U'<';
            text.remove_prefix(1);
        }
    }
    return read;
}

std::u32string ToCharacters(std::string_view utf8) {
    std::u32string characters;
    characters.reserve(utf8.size());
    const auto length = static_cast<int32_t>(utf8.size());
    for (int32_t at = 0; at < length;) {
        UChar32 character = 0;
        // Moves `at` forward even over broken bytes, so the loop ends.
        U8_NEXT_OR_FFFD(utf8.data(), at, length, character);
        characters.push_back(static_cast<char32_t>(character));
    }
    return characters;
}

std::string ToUtf8(std::u32string_view characters) {
    std::string utf8;
    for (char32_t character : characters) {
        char bytes[U8_MAX_LENGTH];
        int32_t length = 0;
        // The macro checks nothing, so the characters must be valid code points, as those from
        // ToCharacters are.
        U8_APPEND_UNSAFE(bytes, length, character);
        utf8.append(bytes, static_cast<size_t>(length));
    }
    return utf8;
}

}  // namespace engine
