#include "engine/view/send_picture.h"

#include <epoxy/gl.h>

#include <glm/common.hpp>

namespace engine {

namespace {

/// The picture at half its size; each pixel is mixed from four. Where a side is odd, the row or column left over is
/// skipped somewhere in between.
Picture Halved(const Picture& picture) {
    glm::ivec2 size = picture.Size();
    Picture half(glm::max(size / 2, 1));
    int right = size.x > 1 ? 1 : 0;
    int up = size.y > 1 ? size.x : 0;
    for (int y = 0; y < half.Size().y; ++y) {
        const Color32* row = &picture.Pixels()[static_cast<size_t>(y) * size.y / half.Size().y * size.x];
        for (int x = 0; x < half.Size().x; ++x) {
            const Color32* from = row + x * size.x / half.Size().x;
            auto mixed = [&](uint8_t Color32::* part) {
                int sum = from[0].*part + from[right].*part + from[up].*part + from[up + right].*part;
                return static_cast<uint8_t>((sum + 2) / 4);
            };
            half.At(x, y) = {mixed(&Color32::r), mixed(&Color32::g), mixed(&Color32::b), mixed(&Color32::a)};
        }
    }
    return half;
}

void SendFrom(int level, unsigned face, const Picture& picture, bool withSmallerCopies) {
    glTexImage2D(face, level, GL_RGBA8, picture.Size().x, picture.Size().y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture.Pixels().data());
    if (withSmallerCopies && picture.Size() != glm::ivec2(1)) {
        SendFrom(level + 1, face, Halved(picture), true);
    }
}

}  // namespace

void SendPicture(unsigned face, const Picture& picture, bool withSmallerCopies) {
    SendFrom(0, face, picture, withSmallerCopies);
}

}  // namespace engine
