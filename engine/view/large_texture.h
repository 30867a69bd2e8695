// A picture of data/pictures that is too large for the atlas: a backdrop, a poster, a pack.
#pragma once

#include <future>

#include "engine/assets/assets.h"
#include "engine/view/picture_file.h"
#include "engine/view/texture.h"

namespace engine {

/// All screens are made at the start of the game, and would together fill most of its memory with pictures that are out
/// of sight. So a picture stays compressed until it is first drawn. When all of them exceed the budget, those that
/// haven't been drawn for longest give up their pixels.
///
/// Decoding a picture takes longer than a frame lasts, so a worker does it. For those few frames the picture is
/// transparent; its screen has only begun to fade in then.
class LargeTexture final : public Texture {
public:
    static inline double budget = 48;          // megabytes
    static constexpr double kSecondsKept = 5;  // after its last drawing, even beyond the budget

    /// Prepares the texture; may be called on any thread.
    static Assets::Maker Read(PictureFile file);
    /// Makes room: the textures that haven't been drawn for longest free their pixels, until the others take no more
    /// than this.
    static void KeepWithin(double megabytes);
    /// Waits for the pictures that this frame drew transparent, for a frame that is kept as a still.
    static void FinishDrawn();

    LargeTexture(PictureFile file, std::future<Picture> pixels);
    ~LargeTexture() override;

    const PictureFile& File() const { return m_file; }
    /// Whether its pixels are on the graphics card or on their way there.
    bool HasPixels() const { return m_handle != 0 || m_pixels.valid(); }

private:
    void Create() const override;
    void Finish() const override;
    void Upload() const;
    void GivePixelsBack();
    double Megabytes() const { return HasPixels() ? 4e-6 * m_size.x * m_size.y : 0; }

    PictureFile m_file;
    mutable std::future<Picture> m_pixels;  // the decoded pixels on their way to the graphics card
    mutable double m_lastDrawn;             // in real time; before the first drawing, when it was made
};

}  // namespace engine
