// One typeface file: its measures, and pictures of its letters.
#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/view/atlas.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace engine {

/// A face lives until the program ends, so its address identifies it.
class FontFace {
public:
    /// Throws when the file isn't a typeface.
    explicit FontFace(const std::filesystem::path& file, bool hasEvenFigures = true);
    ~FontFace();

    bool Has(char32_t character) const;
    /// Whether all figures are equally wide, as counters and columns need it.
    bool HasEvenFigures() const { return m_hasEvenFigures; }
    /// How far letters reach above and below the base line, as shares of their size.
    float Ascent() const { return m_ascent; }
    float Descent() const { return m_descent; }

    /// The face as the text shaper uses it. It measures in shares of the letters' size, times kShapingScale.
    hb_font_t* Shaper() const { return m_shaper; }
    static constexpr int kShapingScale = 1 << 14;

    /// Draws a letter. `shift` moves it to the right by a part of a pixel.
    Atlas::Entry Draw(uint32_t glyph, float pixels, float shift) const;

private:
    std::string m_file;
    bool m_hasEvenFigures = true;
    FT_FaceRec_* m_face = nullptr;
    hb_font_t* m_shaper = nullptr;
    float m_ascent = 1;
    float m_descent = 0;
};

}  // namespace engine
