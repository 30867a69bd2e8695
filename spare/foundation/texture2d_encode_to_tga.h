// Pictures as TGA files, for other programs.
#pragma once

#include <filesystem>

#include "engine/view/texture.h"

namespace gridlane {

class Texture2D_EncodeToTGA {
public:
    /// Writes an uncompressed file with 32 bits per pixel, the lowest row first. Throws when the file can't be written.
    static void SaveToTGA(const Texture& texture, const std::filesystem::path& path);
};

}  // namespace gridlane
