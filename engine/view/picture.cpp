/*
 * Converts between compressed image files and pixels in memory, and reads colours between pixels.
 * Image files begin with the top row but a Picture with the lowest, so both decoding and encoding
 * turn the rows over. Bad input to decoding gives an empty optional instead of an exception.
 */
#include "engine/view/picture.h"

#include <png.h>
#include <stb/stb_image.h>

#include <algorithm>
#include <cmath>

#include "engine/core/file.h"

namespace engine {

namespace {

constexpr int kLargestSide = 16384;  // a file that claims more is broken or hostile

}  // namespace

Picture::Picture(glm::ivec2 size, Color32 fill)
    : m_size(size), m_pixels(static_cast<size_t>(size.x) * static_cast<size_t>(size.y), fill) {}

std::optional<Picture> Picture::Decode(std::string_view file) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    int length = static_cast<int>(file.size());
    glm::ivec2 size;
    int channels = 0;
    // Only the header is read here, so a picture with too long a side is refused before memory for
    // its pixels is taken.
    if (!stbi_info_from_memory(bytes, length, &size.x, &size.y, &channels) || std::max(size.x, size.y) > kLargestSide) {
        return std::nullopt;
    }
    // The 4 asks for RGBA whatever the file holds, so that each pixel fits one Color32.
    unsigned char* pixels = stbi_load_from_memory(bytes, length, &size.x, &size.y, &channels, 4);
    if (!pixels) {
        return std::nullopt;
    }
    Picture picture(size);
    const auto* row = reinterpret_cast<const Color32*>(pixels);
    for (int y = size.y - 1; y >= 0; --y, row += size.x) {
        std::copy_n(row, size.x, &picture.At(0, y));
    }
    stbi_image_free(pixels);
    return picture;
}

std::optional<Picture> Picture::Load(const std::filesystem::path& file) {
    std::optional<std::string> content = File::Read(file);
    return content ? Decode(*content) : std::nullopt;
}

std::string Picture::ToPng() const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(m_size.x);
    image.height = static_cast<png_uint_32>(m_size.y);
    image.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = 0;
    // A negative row length tells libpng that the buffer starts with the lowest row.
    int lastRowFirst = -m_size.x * 4;
    std::string bytes;
    // Without a buffer the first call only finds the size needed; the second writes. If the first
    // fails, the result is an empty string.
    if (png_image_write_to_memory(&image, nullptr, &size, 0, m_pixels.data(), lastRowFirst, nullptr)) {
        bytes.resize(size);
        png_image_write_to_memory(&image, bytes.data(), &size, 0, m_pixels.data(), lastRowFirst, nullptr);
        bytes.resize(size);
    }
    return bytes;
}

Color Picture::Sample(glm::vec2 place) const {
    // Pixel centres lie at halves. In a picture 4 wide, x = 0.5 gives 1.5, an even mix of columns
    // 1 and 2; x = 0 gives -0.5, and clamping makes both columns 0.
    glm::vec2 at(place.x * static_cast<float>(m_size.x) - 0.5f, place.y * static_cast<float>(m_size.y) - 0.5f);
    glm::vec2 lower(std::floor(at.x), std::floor(at.y));
    auto pixel = [&](int right, int up) -> Color {
        return At(std::clamp(static_cast<int>(lower.x) + right, 0, m_size.x - 1),
                  std::clamp(static_cast<int>(lower.y) + up, 0, m_size.y - 1));
    };
    return Mix(Mix(pixel(0, 0), pixel(1, 0), at.x - lower.x), Mix(pixel(0, 1), pixel(1, 1), at.x - lower.x),
               at.y - lower.y);
}

}  // namespace engine
