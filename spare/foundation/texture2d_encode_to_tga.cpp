/*
 * Writes a picture as an uncompressed TGA: a header of 18 bytes, then four bytes per pixel.
 */
#include "spare/foundation/texture2d_encode_to_tga.h"

#include "engine/core/file.h"

namespace gridlane {

void Texture2D_EncodeToTGA::SaveToTGA(const Texture& texture, const std::filesystem::path& path) {
    constexpr int kTrueColour = 2;
    constexpr int kBitsAPixel = 32;
    constexpr int kAlphaBits = 8;
    std::string file;
    auto write = [&](std::initializer_list<int> bytes) { file.append(bytes.begin(), bytes.end()); };
    write({0, 0, kTrueColour, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    // Sizes go low byte first. Appending narrows each int to one byte, so a width of 300 becomes
    // 44 and 1.
    write({texture.Width(), texture.Width() >> 8, texture.Height(), texture.Height() >> 8, kBitsAPixel, kAlphaBits});
    const Picture picture = texture.Read();
    for (Color32 pixel : picture.Pixels()) {
        // TGA orders the channels blue, green, red, alpha.
        write({pixel.b, pixel.g, pixel.r, pixel.a});
    }
    File::Write(path, file);
}

}  // namespace gridlane
