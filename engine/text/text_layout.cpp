/*
 * Lays out a text with tags as placed glyphs and lines, and finds carets and characters in the
 * result. Make reads the tags, cuts the text at each newline and builds a Paragraph from each
 * stretch, which splits it into pieces, shapes them and sums the advances per character.
 * BreakLines chooses line ends from those widths, PlaceLine adds a line's glyphs from x = 0 on its
 * base line, and Align finally moves lines and glyphs to their place in the area. Indices count
 * characters of the whole text without tags.
 */
#include "engine/text/text_layout.h"

#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/ubidi.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <memory>
#include <numeric>

#include "engine/text/font_face.h"
#include "engine/text/text_tags.h"

namespace engine {

namespace {

bool IsSpace(char32_t character) {
    return character == U' ' || character == U'\t' || character == U'\r' || character == U'\u3000';
}

// A true result sends the paragraph through the bidi algorithm; a false one spares it that work
// and leaves its levels empty.
bool MayRunRightToLeft(std::u32string_view text) {
    return std::ranges::any_of(text,
                               [](char32_t c) { return c >= 0x590 && (c < 0x900 || (c >= 0xFB1D && c < 0xFF00)); });
}

/// A text as ICU wants it, which counts in 16-bit units.
struct Utf16 {
    icu::UnicodeString text;
    // A character above U+FFFF takes two units: for U+0061, U+1F600, U+0062 this holds 0, 1, 3, 4.
    // Because of the extra end entry, loops over the characters stop at i + 1 < size.
    std::vector<int32_t> indices;  // where each character begins, and the end

    explicit Utf16(std::u32string_view characters) {
        for (char32_t character : characters) {
            indices.push_back(text.length());
            text.append(static_cast<UChar32>(character));
        }
        indices.push_back(text.length());
    }
};

/// Letters of one style and direction from one typeface. Letters that run from right to left are in the order in which
/// they are seen.
struct Piece {
    int first;
    int end;
    const FontFace* face;
    TaggedText::Style style;
    uint8_t level;  // of embedding; odd: from right to left
    // Range in m_glyphs, which Shape fills in; both are 0 until then.
    size_t firstGlyph;
    size_t endGlyph;
};

struct ShapedGlyph {
    uint32_t glyph;
    // HarfBuzz's cluster: several glyphs may share one, and a ligature carries the lowest index of
    // its characters.
    int character;
    float advance;
    glm::vec2 offset;
};

/// The text between two line breaks that its writer set.
class Paragraph {
public:
    Paragraph(const TaggedText& text, const Font& font, int first, int end)
        : m_text(text), m_font(font), m_first(first), m_end(end), m_levels(Levels()) {
        FindPieces();
        for (Piece& piece : m_pieces) {
            Shape(piece);
        }
        // Each advance goes to the first character of its cluster. If "ffi" becomes one glyph, the
        // first f has its whole width and the other two characters have 0.
        m_widths.assign(static_cast<size_t>(end - first), 0.f);
        for (const ShapedGlyph& glyph : m_glyphs) {
            m_widths[static_cast<size_t>(glyph.character - first)] += glyph.advance;
        }
    }

    /// Breaks the paragraph into lines of at most that width; returns where each one ends.
    std::vector<int> BreakLines(float width) const {
        // An empty paragraph gives one empty line here, and an endless width needs no search for
        // breaks.
        if (std::accumulate(m_widths.begin(), m_widths.end(), 0.f) <= width) {
            return {m_end};
        }
        std::vector<int> ends;
        std::vector<bool> allowed = AllowedBreaks();
        int lineStart = m_first;
        int lastAllowed = m_first;
        float used = 0;
        for (int i = m_first; i < m_end; ++i) {
            if (allowed[static_cast<size_t>(i - m_first)]) {
                lastAllowed = i;
            }
            used += Width(i);
            // A line keeps at least one character, however narrow the area is. Spaces may hang
            // over the edge, since PlaceLine leaves them out of the width. With a width of 10 and
            // letters and spaces 2 wide, "aaa bbb" overflows at i = 5 and is cut at 4, the last
            // allowed place.
            if (used > width && i > lineStart && !IsSpace(m_text.characters[static_cast<size_t>(i)])) {
                int end = lastAllowed > lineStart ? lastAllowed : i;  // a word that is longer than a line is cut
                ends.push_back(end);
                lineStart = lastAllowed = end;
                // The characters from the cut up to i already stand on the new line, so their
                // widths are its start; in the example above that is 4.
                used = std::accumulate(m_widths.begin() + (end - m_first), m_widths.begin() + (i + 1 - m_first), 0.f);
            }
        }
        ends.push_back(m_end);
        return ends;
    }

    /// Appends the line's letters from the left on, at height 0. Spaces at its end don't count for its width.
    void PlaceLine(int first, int end, std::vector<PlacedGlyph>& placed, TextLine& line) const {
        int visibleEnd = end;
        while (visibleEnd > first && IsSpace(m_text.characters[static_cast<size_t>(visibleEnd - 1)])) {
            --visibleEnd;
        }
        line.width = 0;
        for (int i = first; i < visibleEnd; ++i) {
            line.width += Width(i);
        }
        float x = 0;
        // Without levels, spaces at the end become glyphs too, so CaretAt can move behind them. In
        // reordered text they could come out at the left and push the letters beyond the measured
        // width, so they are dropped.
        int drawnEnd = m_levels.empty() ? end : visibleEnd;
        for (const Piece* piece : VisibleOrder(first, drawnEnd)) {
            for (size_t i = piece->firstGlyph; i < piece->endGlyph; ++i) {
                const ShapedGlyph& glyph = m_glyphs[i];
                // A piece may reach over several lines, so its glyphs are picked by character; x
                // moves on only for those of this line.
                if (glyph.character >= first && glyph.character < drawnEnd) {
                    placed.push_back({piece->face, glyph.glyph, piece->style.size, glm::vec2(x, 0) + glyph.offset,
                                      glyph.advance, piece->style.color, glyph.character});
                    x += glyph.advance;
                }
            }
        }
    }

    /// The size of the largest letters between two places; for an empty range, of those at the paragraph's start.
    float LargestSize(int first, int end) const {
        float largest = 0;
        for (const Piece& piece : m_pieces) {
            if (piece.first < end && piece.end > first) {
                largest = std::max(largest, piece.style.size);
            }
        }
        return largest > 0 ? largest : StyleAt(m_first).size;
    }

private:
    float Width(int character) const { return m_widths[static_cast<size_t>(character - m_first)]; }
    std::u32string_view Characters() const {
        return std::u32string_view(m_text.characters)
            .substr(static_cast<size_t>(m_first), static_cast<size_t>(m_end - m_first));
    }
    const TaggedText::Style& StyleAt(int character) const {
        // Finds the first run that begins after the character and steps back one. This needs a run
        // that begins at 0. It also works for the index just past the text, which LargestSize asks
        // for when the last paragraph is empty.
        auto after = std::ranges::upper_bound(m_text.runs, static_cast<size_t>(character), {}, &TaggedText::Run::first);
        return std::prev(after)->style;
    }

    /// The direction of each character; empty when all run from left to right.
    std::vector<uint8_t> Levels() const {
        if (!MayRunRightToLeft(Characters())) {
            return {};
        }
        Utf16 text(Characters());
        UErrorCode error = U_ZERO_ERROR;
        std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), &ubidi_close);
        ubidi_setPara(bidi.get(), text.text.getBuffer(), text.text.length(), UBIDI_DEFAULT_LTR, nullptr, &error);
        const UBiDiLevel* found = ubidi_getLevels(bidi.get(), &error);
        std::vector<uint8_t> levels;
        for (size_t i = 0; U_SUCCESS(error) && i + 1 < text.indices.size(); ++i) {
            levels.push_back(found[text.indices[i]]);
        }
        return levels;
    }

    // HarfBuzz shapes with one face and one direction at a time, so a new piece begins wherever
    // style, level or face changes. The color is part of the style, so a color tag inside a word
    // also parts its letters, and no ligature forms across it.
    void FindPieces() {
        for (int i = m_first; i < m_end; ++i) {
            char32_t character = m_text.characters[static_cast<size_t>(i)];
            const TaggedText::Style& style = StyleAt(i);
            uint8_t level = m_levels.empty() ? 0 : m_levels[static_cast<size_t>(i - m_first)];
            Piece* last = m_pieces.empty() ? nullptr : &m_pieces.back();
            bool goesOn = last && last->style == style && last->level == level;
            // Accents and other marks stay with their letter.
            bool isMark = character >= 0x300 && (U_GET_GC_MASK(static_cast<UChar32>(character)) & U_GC_M_MASK);
            // Asking for the mark's own face could choose another one and split it from its
            // letter, and then HarfBuzz couldn't place it on that letter.
            const FontFace* face = goesOn && isMark ? last->face : &m_font.FaceFor(character, style.bold);
            if (goesOn && last->face == face) {
                last->end = i + 1;
            } else {
                m_pieces.push_back({i, i + 1, face, style, level, 0, 0});
            }
        }
    }

    void Shape(Piece& piece) {
        // All calls share this buffer, so paragraphs must not be shaped on two threads at once.
        static hb_buffer_t* buffer = hb_buffer_create();
        static const hb_feature_t equalWidths = {HB_TAG('t', 'n', 'u', 'm'), 1, 0, static_cast<unsigned>(-1)};
        hb_buffer_clear_contents(buffer);
        // HarfBuzz gets the whole text with the piece as a range in it. So it sees the neighboring
        // characters, which decide how Arabic letters join, and its clusters are indices into the
        // whole text, as ShapedGlyph needs them.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(m_text.characters.data()),
                            static_cast<int>(m_text.characters.size()), static_cast<unsigned>(piece.first),
                            piece.end - piece.first);
        // This finds script and language from the letters. The direction must be the one of the
        // piece's level, so it is set explicitly afterwards.
        hb_buffer_guess_segment_properties(buffer);
        hb_buffer_set_direction(buffer, piece.level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_shape(piece.face->Shaper(), buffer, &equalWidths, piece.face->HasEvenFigures() ? 1 : 0);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        float unit = piece.style.size / FontFace::kShapingScale;
        piece.firstGlyph = m_glyphs.size();
        for (unsigned i = 0; i < count; ++i) {
            // After shaping, codepoint holds the index of a glyph in the face and no longer a
            // character.
            m_glyphs.push_back({infos[i].codepoint, static_cast<int>(infos[i].cluster),
                                static_cast<float>(places[i].x_advance) * unit,
                                glm::vec2(places[i].x_offset, places[i].y_offset) * unit});
        }
        piece.endGlyph = m_glyphs.size();
    }

    /// Whether a line may begin with each character.
    std::vector<bool> AllowedBreaks() const {
        static icu::BreakIterator* iterator = [] {
            UErrorCode error = U_ZERO_ERROR;
            return icu::BreakIterator::createLineInstance(icu::Locale::getEnglish(), error);
        }();
        Utf16 text(Characters());
        std::vector<bool> allowed;
        // The iterator refers to this string without copying it, so it may be asked only while
        // `text` lives. For "a bc" the answers are true, false, true, false: a line may begin
        // after the space but not with it.
        iterator->setText(text.text);
        for (size_t i = 0; i + 1 < text.indices.size(); ++i) {
            allowed.push_back(iterator->isBoundary(text.indices[i]));
        }
        return allowed;
    }

    // Takes the pieces that touch the range and puts them in their order from left to right. This
    // happens per line, after breaking, because the order depends on which pieces share a line.
    std::vector<const Piece*> VisibleOrder(int first, int end) const {
        std::vector<const Piece*> pieces;
        std::vector<UBiDiLevel> levels;
        for (const Piece& piece : m_pieces) {
            if (piece.first < end && piece.end > first) {
                pieces.push_back(&piece);
                levels.push_back(piece.level);
            }
        }
        if (m_levels.empty()) {
            return pieces;
        }
        std::vector<int32_t> order(pieces.size());
        // order[i] becomes the index of the piece seen at place i: levels 0, 1, 1, 0 give 0, 2, 1,
        // 3.
        ubidi_reorderVisual(levels.data(), static_cast<int32_t>(levels.size()), order.data());
        std::vector<const Piece*> visible;
        for (int32_t index : order) {
            visible.push_back(pieces[static_cast<size_t>(index)]);
        }
        return visible;
    }

    const TaggedText& m_text;
    const Font& m_font;
    int m_first;
    int m_end;
    // Levels() fills this in the initializer list and reads m_text, m_first and m_end, so it must
    // stay declared after them.
    std::vector<uint8_t> m_levels;
    std::vector<Piece> m_pieces;
    std::vector<ShapedGlyph> m_glyphs;
    std::vector<float> m_widths;  // of each character
};

/// The alignment as shares: 0 at the left or top, 0.5 in the middle, 1 at the right or bottom.
glm::vec2 Shares(TextAlignment alignment) {
    // Relies on the enum's order, three columns per row, counted from 0: LowerCenter is 7, so 7 %
    // 3 = 1 and 7 / 3 = 2 give (0.5, 1).
    int index = static_cast<int>(alignment);
    return glm::vec2(index % 3, index / 3) * 0.5f;
}

// Must run once per layout, after the last line, because it adds to the positions and needs the
// final height. A text 40 high in the middle of an area of 100 moves down by 30.
void Align(TextLayout& layout, TextAlignment alignment, glm::vec2 area) {
    glm::vec2 share = Shares(alignment);
    // An endless side must be caught here: infinity times a share of 0 would be NaN.
    float down = std::isinf(area.y) ? 0 : (area.y - layout.size.y) * share.y;
    size_t next = 0;
    for (TextLine& line : layout.lines) {
        line.left = std::isinf(area.x) ? 0 : (area.x - line.width) * share.x;
        line.top -= down;
        line.baseline -= down;
        line.bottom -= down;
        // Glyphs are stored line by line, so one pass suffices. Inside a line their characters may
        // be out of order, but all of them lie before its end, and those of later lines don't.
        for (; next < layout.glyphs.size() && layout.glyphs[next].character < line.endCharacter; ++next) {
            layout.glyphs[next].position += glm::vec2(line.left, line.baseline);
        }
    }
}

}  // namespace

TextLayout TextLayout::Make(std::string_view text, const TextStyle& style, glm::vec2 area) {
    const Font& font = style.font ? *style.font : *Font::Default();
    TaggedText tagged = TaggedText::Read(text, {style.color, style.size, style.bold}, style.readsTags);
    // Fonts draw a box for control characters, so they become spaces.
    std::ranges::replace_if(tagged.characters, [](char32_t c) { return c < U' ' && c != U'\n'; }, U' ');
    const FontFace& main = font.MainFace(style.bold);
    // The small allowance keeps rounding from wrapping a text whose area is just as wide as its
    // measured size.
    float wrapWidth = style.wraps ? area.x + 0.01f : kEndless;

    TextLayout layout;
    layout.characters = static_cast<int>(tagged.characters.size());
    layout.visibleCharacters = layout.characters;
    float top = 0;
    // With <=, an empty text still gets one line, and "a\n" gets an empty second one, where a
    // caret can stand.
    for (size_t first = 0; first <= tagged.characters.size();) {
        size_t end = std::min(tagged.characters.find(U'\n', first), tagged.characters.size());
        Paragraph paragraph(tagged, font, static_cast<int>(first), static_cast<int>(end));
        int lineStart = static_cast<int>(first);
        for (int lineEnd : paragraph.BreakLines(wrapWidth)) {
            // The height comes from the line's largest letters and the main face, even if other
            // faces supply some glyphs. With top 0, size 20, ascent 0.8 and descent 0.2, the base
            // line is at -16 and the bottom at -20.
            float size = paragraph.LargestSize(lineStart, lineEnd);
            TextLine line{.firstCharacter = lineStart,
                          .endCharacter = lineEnd,
                          .top = top,
                          .baseline = top - size * main.Ascent(),
                          .bottom = top - size * (main.Ascent() + main.Descent()),
                          .left = 0,
                          .width = 0};
            // The first line that doesn't fit ends the layout, even if later ones are smaller. If
            // it is the very first, the layout has no lines.
            if (style.cutsOff && -line.bottom > area.y + 0.01f) {
                layout.visibleCharacters = lineStart;
                Align(layout, style.alignment, area);
                return layout;
            }
            paragraph.PlaceLine(lineStart, lineEnd, layout.glyphs, line);
            layout.lines.push_back(line);
            layout.size = {std::max(layout.size.x, line.width), -line.bottom};
            // Spacing widens the step to the next line but not the size, so nothing is added below
            // the last line.
            top += (line.bottom - line.top) * style.lineSpacing;
            lineStart = lineEnd;
        }
        first = end + 1;
    }
    Align(layout, style.alignment, area);
    return layout;
}

glm::vec2 TextLayout::CaretAt(int character) const {
    for (const TextLine& line : lines) {
        if (character > line.endCharacter ||
            (character == line.endCharacter && &line != &lines.back() && (&line + 1)->firstCharacter == character)) {
            continue;
        }
        float x = line.left;
        for (const PlacedGlyph& glyph : glyphs) {
            if (glyph.character >= line.firstCharacter && glyph.character < character) {
                x = std::max(x, glyph.position.x + glyph.advance);
            }
        }
        return {x, line.bottom};
    }
    return {0, 0};
}

int TextLayout::CharacterAt(glm::vec2 place) const {
    if (lines.empty()) {
        return 0;
    }
    // Lines run from top to bottom, so this is the first one whose bottom isn't above the place.
    // Places above the text get the first line, places below it the last.
    auto line = std::ranges::find_if(lines, [&](const TextLine& l) { return place.y >= l.bottom; });
    line = line == lines.end() ? std::prev(line) : line;
    for (const PlacedGlyph& glyph : glyphs) {
        // The middle of a glyph decides: with one at x = 10 and 8 wide, 13 puts the caret before
        // it, and 15 goes on to the next glyph.
        if (glyph.character >= line->firstCharacter && glyph.character < line->endCharacter &&
            place.x < glyph.position.x + glyph.advance / 2) {
            return glyph.character;
        }
    }
    return line->endCharacter;
}

}  // namespace engine
