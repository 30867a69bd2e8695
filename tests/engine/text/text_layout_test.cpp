/*
 * Reads strings with tags and lays them out without drawing anything. TaggedText::Read splits a
 * string into plain characters and styled runs, and TextLayout::Make turns text, style and area
 * into lines, glyphs, sizes and caret places. Text widths are checked against other measured
 * widths or against the area given.
 */
#include "engine/text/text_layout.h"

#include "engine/assets/assets.h"
#include "engine/text/text_tags.h"

namespace engine {
namespace {

float TextWidth(std::string_view text, const TextStyle& style) {
    return TextLayout::Make(text, style).size.x;
}

const TaggedText::Style kBase{{1, 2, 3, 255}, 20, false};

TEST(TaggedText, ReadsNestedTagsAndLeavesTheRestAsText) {
    // Gives the runs a, b, c and d: closing b and color restores the outer style, so d has the
    // base colour again and only its size differs.
    TaggedText read = TaggedText::Read("a<color=#ff8000ff>b<b>c</b></color><size=30>d</size>", kBase);
    EXPECT_EQ(ToUtf8(read.characters), "abcd");
    const Color32 orange{255, 128, 0, 255};
    ASSERT_GE(read.runs.size(), 4u);
    EXPECT_EQ(read.runs[1].style, (TaggedText::Style{orange, 20, false}));
    EXPECT_EQ(read.runs[2].style, (TaggedText::Style{orange, 20, true}));
    EXPECT_EQ(read.runs[3].style, (TaggedText::Style{{1, 2, 3, 255}, 30, false}));

    read = TaggedText::Read("<font color='#FF8000'>10</font> each", kBase);
    EXPECT_EQ(ToUtf8(read.characters), "10 each");
    EXPECT_EQ(read.runs.front().style.color, orange);
    EXPECT_EQ(read.runs.back().style, kBase);

    // A tag that is unknown, unfinished, unopened or has an unusable value stays in the text
    // letter by letter.
    for (std::string text : {"1 < 2", "<id>", "</b>", "<b", "<color=#12>x", "<size=big>", "<size=inf>", "a > b"}) {
        EXPECT_EQ(ToUtf8(TaggedText::Read(text, kBase).characters), text);
    }
    EXPECT_EQ(ToUtf8(TaggedText::Read("<b>x</b>", kBase, false).characters), "<b>x</b>");
    // The byte ff never occurs in UTF-8, so it is read as the replacement character.
    EXPECT_EQ(ToUtf8(TaggedText::Read("a\xff", kBase).characters), "a\uFFFD");
}

TEST(TextLayout, WrapsAtWordsAndCutsWordsThatAreLongerThanALine) {
    TextStyle style{.size = 20};
    // One unit of slack keeps rounding from pushing the second word down. The first line then ends
    // after "seven words " with its space, which is 12 characters.
    float width = TextWidth("seven words", style) + 1;
    TextLayout layout = TextLayout::Make("seven words make two lines", style, {width, TextLayout::kEndless});
    ASSERT_EQ(layout.lines.size(), 3u);
    EXPECT_EQ(layout.lines[0].endCharacter, 12);
    EXPECT_NEAR(layout.lines[0].width, width - 1, 0.01f);  // the space at the line's end doesn't count

    layout = TextLayout::Make("WWWWWWWWWWWWWWWWWWWW", style, {100, TextLayout::kEndless});
    EXPECT_GT(layout.lines.size(), 2u);
    EXPECT_LE(layout.size.x, 100);
    EXPECT_EQ(TextLayout::Make("a\n\nb", style).lines.size(), 3u);
}

TEST(TextLayout, CountsTheCharactersThatAreNotCutOff) {
    TextStyle style{.size = 20, .cutsOff = true};
    std::string probe(800, 'W');
    TextLayout layout = TextLayout::Make(probe, style, {200, 50});
    EXPECT_EQ(layout.characters, 800);
    EXPECT_EQ(layout.lines.size(), 2u);
    // All 800 letters count as characters, but only those up to the end of the second line as
    // visible.
    EXPECT_EQ(layout.visibleCharacters, layout.lines.back().endCharacter);
    EXPECT_LE(layout.size.y, 50);
    EXPECT_EQ(TextLayout::Make("<b>fits</b>", style, {200, 50}).visibleCharacters, 4);
}

TEST(TextLayout, ControlCharactersAreSpaces) {
    EXPECT_EQ(TextWidth("a\tb\r\n", {.size = 20}), TextWidth("a b", {.size = 20}));
}

TEST(TextLayout, FiguresAreEquallyWide) {
    TextStyle style{.size = 22};
    EXPECT_FLOAT_EQ(TextWidth("1111", style), TextWidth("8808", style));
    EXPECT_GT(TextWidth("MMMM", style), TextWidth("iiii", style));
    style.font = Assets::Get<Font>("InterHeadline");
    EXPECT_LT(TextWidth("1111", style), TextWidth("8808", style)) << "but not in headlines";
}

TEST(TextLayout, IconsAreDrawnOnlyByTheFontsThatHaveThem) {
    for (char32_t icon : U"[]^{}÷¬Ɨ") {
        // The literal's closing zero is part of the loop and is no icon.
        if (icon) {
            EXPECT_NE(&Font::Default()->FaceFor(icon, false), &Font::Default()->MainFace(false));
            EXPECT_EQ(&Assets::Get<Font>("InterPlain")->FaceFor(icon, false), &Font::Default()->MainFace(false));
        }
    }
}

TEST(TextLayout, ArabicIsJoinedAndRunsFromRightToLeft) {
    TextStyle style{.size = 20};
    TextLayout layout = TextLayout::Make("ab سلام", style);
    // Six, not seven, because a font may draw lam and alef as one glyph.
    ASSERT_GE(layout.glyphs.size(), 6u);
    EXPECT_EQ(layout.glyphs[0].character, 0);
    EXPECT_GT(layout.glyphs[3].character, layout.glyphs.back().character);  // the last letter stands first
    EXPECT_LT(layout.size.x, TextWidth("ab س ل ا م", style));               // joined letters are narrower
    for (const PlacedGlyph& glyph : layout.glyphs) {
        EXPECT_NE(glyph.glyph, 0u);
    }
}

TEST(TextLayout, ACaretGoesWhereItWasPut) {
    TextStyle style{.size = 20, .alignment = TextAlignment::MiddleCenter};
    TextLayout layout = TextLayout::Make("first line\nsecond", style, {300, 100});
    // The places include 9, the last letter before the line break, 11, the first after it, and 17,
    // behind the whole text.
    for (int character : {0, 3, 9, 11, 14, 17}) {
        glm::vec2 caret = layout.CaretAt(character);
        EXPECT_EQ(layout.CharacterAt(caret + glm::vec2(0.1f, 2)), character);
    }
}

}  // namespace
}  // namespace engine
