// Texts of the interface.
#pragma once

#include <memory>
#include <string>

#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"

namespace engine {

/// Understands the tags <color=#rrggbbaa>, <b> and <size=...>, and draws the icons of its font (see Font).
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
    void SetBold(bool isBold);
    void SetAlignment(TextAlignment newAlignment);
    void SetWraps(bool wrapsLines);
    /// Whether lines that don't fit the rectangle are left out.
    void SetCutsOff(bool cuts);
    /// Whether a text that doesn't fit gets smaller letters, down to the smallest size.
    void SetFitsSize(bool fits, float smallest);
    bool ReadsTags() const { return readsTags; }
    void SetReadsTags(bool reads);

    /// The width of the whole text when no line is wrapped.
    float PreferredWidth() const;
    /// The height of the whole text at the present width.
    float PreferredHeight() const;
    /// How many characters of the text fit the present rectangle; tags don't count.
    int VisibleCharacters() const { return LaidOut().visibleCharacters; }
    /// The placed letters, relative to the rectangle's upper left corner.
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
    mutable glm::vec2 m_laidOutFor{-1};  // the rectangle's size when the text was laid out
    mutable float m_preferredWidth = -1;
};

}  // namespace engine
