/*
 * Turns a label's text into placed letters and draws them as quads from a shared atlas. Changed
 * settings discard the cached layout and preferred width and report to both drawing and layout.
 * LaidOut then works out the placement again when someone asks for it or when the rectangle's size
 * differs, and Build makes the quads from it.
 */
#include "engine/ui/label.h"

#include <cmath>

#include "engine/text/font_face.h"
#include "engine/view/atlas.h"

namespace engine {

DESCRIBED(Label)

void Label::MarkTextChanged() {
    // No rectangle has a negative size, so -1 makes the next LaidOut start afresh.
    m_laidOutFor = glm::vec2(-1);
    m_preferredWidth = -1;
    MarkChanged();
    Layout::MarkChanged(Owner());
}

void Label::OnFieldChanged(const FieldInfo& field) {
    // A colour changes no measurements, so it needs new quads but no new layout around the label.
    if (field.name == "color") {
        MarkChanged();
    } else {
        MarkTextChanged();
    }
}

template <class T>
void Label::Change(T& field, T value) {
    if (value != field) {
        field = std::move(value);
        MarkTextChanged();
    }
}

void Label::SetText(std::string newText) {
    Change(text, std::move(newText));
}
void Label::SetFont(std::shared_ptr<Font> newFont) {
    Change(font, std::move(newFont));
}
void Label::SetFontSize(float size) {
    Change(fontSize, size);
}
void Label::SetBold(bool isBold) {
    Change(bold, isBold);
}
void Label::SetAlignment(TextAlignment newAlignment) {
    Change(alignment, newAlignment);
}
void Label::SetWraps(bool wrapsLines) {
    Change(wraps, wrapsLines);
}
void Label::SetCutsOff(bool cuts) {
    Change(cutsOff, cuts);
}
void Label::SetFitsSize(bool fits, float smallest) {
    Change(fitsSize, fits);
    Change(smallestSize, smallest);
}
void Label::SetReadsTags(bool reads) {
    Change(readsTags, reads);
}

TextStyle Label::Style(float size) const {
    return {.font = font,
            .size = size,
            .color = GetColor().ToBytes(),
            .bold = bold,
            .readsTags = readsTags,
            .wraps = wraps,
            .cutsOff = cutsOff,
            .alignment = alignment,
            .lineSpacing = lineSpacing};
}

float Label::PreferredWidth() const {
    if (m_preferredWidth < 0) {
        // Made without an area, so nothing wraps, and at the full font size even where FitsSize
        // would choose a smaller one.
        m_preferredWidth = TextLayout::Make(text, Style(fontSize)).size.x;
    }
    return m_preferredWidth;
}

float Label::PreferredHeight() const {
    // The height depends on the present width, so the width must be settled first.
    return TextLayout::Make(text, Style(fontSize), {GetRectTransform().Size().x, TextLayout::kEndless}).size.y;
}

LayoutSize Label::Measure(Axis axis) const {
    // -1 gives no opinion on the smallest and flexible size.
    return {-1, std::ceil(axis == Axis::Horizontal ? PreferredWidth() : PreferredHeight()), -1};
}

float Label::FittingSize(glm::vec2 area) const {
    auto fits = [&](float size) {
        TextStyle style = Style(size);
        // With lines cut off, the measured size could seem to fit although text is missing.
        style.cutsOff = false;
        glm::vec2 needed = TextLayout::Make(text, style, area).size;
        return needed.x <= area.x + 0.01f && needed.y <= area.y + 0.01f;
    };
    if (!fitsSize || fits(fontSize)) {
        return fontSize;
    }
    float low = smallestSize;
    // Halves the range until it is at most 0.5 wide: from 18 to 22, if 20.5 fits and 21 doesn't,
    // the result is 20. The smallest size is never tried, so it is used even when the text is
    // still too large.
    for (float high = fontSize; high - low > 0.5f;) {
        float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return std::floor(low);
}

const TextLayout& Label::LaidOut() const {
    glm::vec2 size = GetRectTransform().Size();
    if (size != m_laidOutFor) {
        m_layout = TextLayout::Make(text, Style(FittingSize(size)), size);
        m_laidOutFor = size;
    }
    return m_layout;
}

void Label::Build(QuadList& quads) {
    constexpr float kLargestLetter = 200;  // pixels; larger ones are enlarged pictures
    constexpr float kShifts = 4;           // a letter is drawn for so many places within a pixel
    m_laidOutFor = glm::vec2(-1);          // lay out again: the colour may have changed
    Rect rect = GetRectTransform().GetRect();
    glm::vec2 corner(rect.min.x, rect.Max().y);
    for (const PlacedGlyph& glyph : LaidOut().glyphs) {
        float scale = quads.pixelsPerUnit;
        float pixels = std::round(glyph.size * scale * 4) / 4;
        if (pixels > kLargestLetter) {
            // At 400 pixels the scale is halved; dividing by it below enlarges the quad again.
            scale *= kLargestLetter / pixels;
            pixels = kLargestLetter;
        }
        glm::vec2 origin = (corner + glyph.position) * scale;
        float left = std::floor(origin.x);
        // Rounds down to quarters: 10.6 gives left 10 and shift 0.5.
        float shift = std::floor((origin.x - left) * kShifts) / kShifts;
        // Size and shift are both counted in quarters, so they are whole numbers and equal letters
        // share one picture.
        uint64_t detail =
            glyph.glyph | static_cast<uint64_t>(pixels * 4) << 32 | static_cast<uint64_t>(shift * kShifts) << 48;
        Atlas::Place place = Atlas::Shared().Find({reinterpret_cast<uint64_t>(glyph.face), detail},
                                                  [&] { return glyph.face->Draw(glyph.glyph, pixels, shift); });
        if (place.size.x > 0) {
            glm::vec2 lowerLeft = glm::vec2(left, std::round(origin.y)) + glm::vec2(place.corner);
            quads.Add({lowerLeft / scale, glm::vec2(place.size) / scale}, place.uv, glyph.color);
        }
    }
}

}  // namespace engine
