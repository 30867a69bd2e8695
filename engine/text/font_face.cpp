/*
 * Opens one typeface in two libraries: FreeType measures and draws its glyphs, HarfBuzz shapes
 * text with it. Both read straight from m_file without a copy, so that string must stay unchanged
 * as long as they live.
 */
#include "engine/text/font_face.h"

#include <ft2build.h>
#include <hb.h>

#include <cmath>
#include <stdexcept>

#include "engine/core/file.h"
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine {

namespace {

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made) != 0) {
            throw std::runtime_error("FreeType can't be started");
        }
        return made;
    }();
    return library;
}

}  // namespace

FontFace::FontFace(const std::filesystem::path& file, bool hasEvenFigures)
    : m_file(File::Read(file).value_or("")), m_hasEvenFigures(hasEvenFigures) {
    const auto* bytes = reinterpret_cast<const FT_Byte*>(m_file.data());
    if (FT_New_Memory_Face(Library(), bytes, static_cast<FT_Long>(m_file.size()), 0, &m_face) != 0) {
        throw std::runtime_error("The typeface " + file.string() + " can't be read");
    }
    float unit = 1.f / m_face->units_per_EM;
    m_ascent = static_cast<float>(m_face->ascender) * unit;
    // FreeType gives the descender as a negative number below the base line: -200 of 1000 units
    // becomes 0.2.
    m_descent = static_cast<float>(-m_face->descender) * unit;

    hb_blob_t* blob =
        hb_blob_create(m_file.data(), static_cast<unsigned>(m_file.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    m_shaper = hb_font_create(face);
    hb_font_set_scale(m_shaper, kShapingScale, kShapingScale);
    // The font keeps its own reference to the face, and the face to the blob, so only the font has
    // to be destroyed later.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
}

FontFace::~FontFace() {
    hb_font_destroy(m_shaper);
    FT_Done_Face(m_face);
}

bool FontFace::Has(char32_t character) const {
    return FT_Get_Char_Index(m_face, character) != 0;
}

Atlas::Entry FontFace::Draw(uint32_t glyph, float pixels, float shift) const {
    Atlas::Entry drawn;
    // Sizes are in 64ths of a point, and at 72 dots per inch a point is a pixel: 12.5 pixels
    // become 800.
    FT_Set_Char_Size(m_face, 0, std::lround(pixels * 64), 72, 72);
    // Embedded bitmaps are refused because only an outline can be shifted by part of a pixel.
    if (FT_Load_Glyph(m_face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) {
        return drawn;
    }
    FT_GlyphSlot slot = m_face->glyph;
    FT_Outline_Translate(&slot->outline, std::lround(shift * 64), 0);
    // A glyph without ink, such as a space, gives an empty entry.
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0 || slot->bitmap.width == 0) {
        return drawn;
    }
    // A transparent pixel on each side, which scaled letters need.
    glm::ivec2 size(slot->bitmap.width, slot->bitmap.rows);
    drawn.picture = Picture(size + 2, {255, 255, 255, 0});
    // The lower left corner, measured from the base line upwards: a top of 10 and a height of 12
    // give -3, margin included.
    drawn.corner = {slot->bitmap_left - 1, slot->bitmap_top - size.y - 1};
    for (int y = 0; y < size.y; ++y) {
        // FreeType's rows run from the top down, the picture's from the bottom up. The pitch may
        // be wider than the row.
        const unsigned char* row = slot->bitmap.buffer + (size.y - 1 - y) * slot->bitmap.pitch;
        for (int x = 0; x < size.x; ++x) {
            drawn.picture.At(x + 1, y + 1).a = row[x];
        }
    }
    return drawn;
}

}  // namespace engine
