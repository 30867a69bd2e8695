/*
 * Keeps an image file compressed in memory and unpacks it on demand; also multiplies colours by
 * alpha. The constructor reads just the header, so the size is known before any pixel is decoded.
 */
#include "engine/view/picture_file.h"

#include <stb/stb_image.h>

#include "engine/core/file.h"

namespace engine {

PictureFile::PictureFile(std::filesystem::path path)
    : m_path(std::move(path)), m_content(std::make_shared<const std::string>(File::Read(m_path).value_or(""))) {
    const auto* bytes = reinterpret_cast<const stbi_uc*>(m_content->data());
    if (!stbi_info_from_memory(bytes, static_cast<int>(m_content->size()), &m_size.x, &m_size.y, nullptr)) {
        throw std::runtime_error(m_path.string() + " is no picture");
    }
}

// A file can pass the constructor with a sound header and still throw here, when its pixels can't
// be read.
Picture PictureFile::Decode() const {
    std::optional<Picture> picture = Picture::Decode(*m_content);
    return picture ? std::move(*picture) : throw std::runtime_error(m_path.string() + " is a broken picture");
}

Picture Multiplied(Picture picture) {
    for (Color32& pixel : picture.Pixels()) {
        if (pixel.a != 255) {
            // Adding 127 rounds to the nearest: 201 at alpha 128 becomes 101, where plain division
            // would give 100.
            auto scaled = [&](uint8_t channel) { return static_cast<uint8_t>((channel * pixel.a + 127) / 255); };
            pixel = {scaled(pixel.r), scaled(pixel.g), scaled(pixel.b), pixel.a};
        }
    }
    return picture;
}

}  // namespace engine
