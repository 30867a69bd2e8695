// A picture as its compressed file, which takes a small part of the memory that its pixels would take.
#pragma once

#include <filesystem>

#include "engine/view/picture.h"

namespace engine {

/// Copies share the content and may be decoded on any thread. Both the constructor and decoding throw for what is
/// neither PNG nor JPEG.
class PictureFile {
public:
    explicit PictureFile(std::filesystem::path path);

    glm::ivec2 Size() const { return m_size; }
    Picture Decode() const;

private:
    std::filesystem::path m_path;
    std::shared_ptr<const std::string> m_content;
    glm::ivec2 m_size{0, 0};
};

/// Colours are stored multiplied by their alpha: edges then stay clean when pictures are scaled and laid over others.
Picture Multiplied(Picture picture);

}  // namespace engine
