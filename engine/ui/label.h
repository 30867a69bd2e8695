// Texts of the interface.
#pragma once

#include <memory>
#include <string>

#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

/// Understands <color=#rrggbbaa>, <b> and <size=...>, and draws the icons of its font (see Font).
class Label : public Graphic, public ILayoutSized {
    DESCRIBE(Label, Graphic, text, font, fontSize, bold, alignment, wraps, cutsOff, fitsSize, smallestSize, lineSpacing,
             readsTags)
public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText);
    const std::shared_ptr<Font>& GetFont() const { return font; }
    void SetFont(std::shared_ptr<Font> newFont);
    float FontSize() const { return fontSize; }
    void SetFontSize(float size);
    bool IsBold() const { return bold; }
    void SetBold(bool isBold);
    TextAlignment Alignment() const { return alignment; }
    void SetAlignment(TextAlignment newAlignment);
    void SetWraps(bool wrapsLines);
    /// Lines that don't fit the rectangle are left out.
    void SetCutsOff(bool cuts);
    /// Smaller letters, down to the smallest size, when the text doesn't fit.
    void SetFitsSize(bool fits, float smallest);
    void SetReadsTags(bool reads);

    /// Of the whole text on as few lines as it is written in.
    float PreferredWidth() const;
    /// Of the whole text at the present width.
    float PreferredHeight() const;
    /// How many characters of the text, its tags not counted, aren't cut off in the present rectangle.
    int VisibleCharacters() const { return LaidOut().visibleCharacters; }
    /// Relative to the rectangle's upper left corner.
    const TextLayout& LaidOut() const;
    LayoutSize Measure(Axis axis) const override;

protected:
    void OnFieldChanged(const FieldInfo& field) override;
    void Build(QuadList& quads) override;
    bool SnapsToPixels() const override { return true; }

private:
    TextStyle Style(float size) const;
    float FittingSize(glm::vec2 area) const;
    template <class T>
    void Change(T& field, T value);
    void MarkTextChanged();

    std::string text;
    std::shared_ptr<Font> font;  // none: the interface's own
    float fontSize = 22;
    bool bold = false;
    TextAlignment alignment = TextAlignment::MiddleLeft;
    bool wraps = true;
    bool cutsOff = false;
    bool fitsSize = false;
    float smallestSize = 18;
    float lineSpacing = 1;
    bool readsTags = true;

    mutable TextLayout m_layout;
    mutable glm::vec2 m_laidOutFor{-1};  // the rectangle's size then
    mutable float m_preferredWidth = -1;
};

}  // namespace engine
