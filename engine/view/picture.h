// Pixels in memory: what textures are made from and what is read back from the screen.
#pragma once

#include <cstddef>
#include <filesystem>
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/view/color.h"

namespace engine {

/// The first row is the lowest one: y grows upwards here as everywhere in the engine.
class Picture {
public:
    Picture() = default;
    Picture(glm::ivec2 size, Color32 fill = {0, 0, 0, 0});

    /// Reads a PNG or JPEG file's content; none when it is neither.
    static std::optional<Picture> Decode(std::string_view file);
    static std::optional<Picture> Load(const std::filesystem::path& file);
    /// The picture as the content of a PNG file, for File::Write.
    std::string ToPng() const;

    glm::ivec2 Size() const { return m_size; }
    bool IsEmpty() const { return m_pixels.empty(); }
    Color32& At(int x, int y) { return m_pixels[static_cast<size_t>(y) * m_size.x + x]; }
    Color32 At(int x, int y) const { return m_pixels[static_cast<size_t>(y) * m_size.x + x]; }
    std::span<Color32> Pixels() { return m_pixels; }
    std::span<const Color32> Pixels() const { return m_pixels; }

    /// The colour at a place from (0, 0), the lower left corner, to (1, 1), mixed from its four neighbours.
    Color Sample(glm::vec2 place) const;

private:
    glm::ivec2 m_size{0, 0};
    std::vector<Color32> m_pixels;
};

}  // namespace engine
