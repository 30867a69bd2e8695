// A picture of data/pictures that is too large for the atlas: a backdrop, a poster, a pack.
#pragma once

#include <future>

#include "engine/assets/assets.h"
#include "engine/view/picture_file.h"
#include "engine/view/texture.h"

namespace engine {

/// All screens are made at the start, and those out of sight keep their pictures, which together would take most of the
/// game's memory. So a picture stays packed until it is first drawn, and beyond a budget those that haven't been drawn
/// for longest give their pixels back.
///
/// Decoding one takes longer than a frame lasts, so a worker does it. For those few frames, in which its screen only
/// begins to fade in, it is clear.
class LargeTexture final : public Texture {
public:
    static inline double budget = 48;          // megabytes
    static constexpr double kSecondsKept = 5;  // after its last drawing, whatever the budget says

    /// On any thread.
    static Assets::Maker Read(PictureFile file);
    /// Makes room: those that haven't been drawn for longest give their pixels back until the others take so much.
    static void KeepWithin(double megabytes);
    /// Waits for those that were drawn clear: for a frame that is kept as a still.
    static void FinishDrawn();

    LargeTexture(PictureFile file, std::future<Picture> pixels);
    ~LargeTexture() override;

    const PictureFile& File() const { return m_file; }
    /// On the graphics card or on their way there.
    bool HasPixels() const { return m_handle != 0 || m_pixels.valid(); }

private:
    void Create() const override;
    void Finish() const override;
    void Upload() const;
    void GivePixelsBack();
    double Megabytes() const { return HasPixels() ? 4e-6 * m_size.x * m_size.y : 0; }

    PictureFile m_file;
    mutable std::future<Picture> m_pixels;  // until they are on the graphics card
    mutable double m_lastDrawn;             // real time; at first when it was made
};

}  // namespace engine
