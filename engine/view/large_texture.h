// The picture of a file that is too large for the atlas. Its code stands in texture.cpp.
#pragma once

#include <future>

#include "engine/view/texture.h"

namespace engine {

/// All pictures of the game would hold a gigabyte, and those of the screens that are made at the start 80 MB. So a
/// picture has its pixels only while it is shown and for a while after, and else stays packed. Decoding takes longer
/// than a frame lasts, and is left to a worker.
class LargeTexture final : public Texture {
public:
    /// `pixels` may be missing, or be what `decode` has given already.
    LargeTexture(glm::ivec2 size, std::function<Picture()> decode, std::future<Picture> pixels);
    ~LargeTexture() override;

    /// Whether this frame does without it, and needn't wait for the worker. Only while AllowLateness is on.
    bool IsLate() const;
    /// For frames that are followed by others at once. A screen fades in, so nobody misses its picture in the first.
    static void AllowLateness(bool isAllowed);

    /// Of those that aren't shown, the most recent keep so many bytes of pixels.
    static void PackUnshown(size_t bytesKept);

private:
    void BeginDecoding() const;
    void Create() const override;
    void Finish() const override;
    void Pack() const;

    std::function<Picture()> m_decode;
    mutable std::future<Picture> m_pixels;  // from when decoding begins until they are sent
    mutable int64_t m_neededInFrame = 0;
};

}  // namespace engine
