// Pictures on the graphics card.
#pragma once

#include <memory>
#include <string>

#include "engine/core/describe.h"
#include "engine/core/enum_type.h"
#include "engine/view/picture.h"

namespace engine {

/// Anisotropic is like Trilinear, but stays sharp at flat angles, for roads and ground.
NAMED_ENUM(TextureFilter, int, Point, Bilinear, Trilinear, Anisotropic)
NAMED_ENUM(TextureWrap, int, Clamp, Repeat)

/// An asset of data/pictures, shared by everything that shows it. What it needs on the graphics card is made when it is
/// first drawn.
class Texture : public Object {
    DESCRIBE(Texture, Object, name)
public:
    /// Colours are for showing (they are multiplied by their alpha), Data is handed to shaders as it is.
    enum class Content { Colors, Data };

    std::string name;

    Texture() = default;
    explicit Texture(Picture picture, Content content = Content::Colors);
    ~Texture() override;

    glm::ivec2 Size() const { return m_size; }
    int Width() const { return m_size.x; }
    int Height() const { return m_size.y; }

    TextureFilter Filter() const { return m_filter; }
    /// Trilinear builds the smaller copies that distant or shrunk pictures need.
    void SetFilter(TextureFilter filter);
    TextureWrap Wrap() const { return m_wrap; }
    void SetWrap(TextureWrap wrap);
    /// Below 0, the next larger copies are used than the distance asks for: the picture is sharper, but flickers more.
    float MipBias() const { return m_mipBias; }
    void SetMipBias(float bias);

    /// Replaces a part of the texture; `corner` is where the part's lower left corner goes.
    void Replace(glm::ivec2 corner, const Picture& part);
    /// The pixels as they are now. Slow: it waits for the graphics card.
    Picture Read() const;

    /// A number that no other texture ever gets.
    uint64_t Id() const { return m_id; }

    /// The name that OpenGL knows it by; only for engine/view.
    unsigned Handle() const;
    /// The kind of texture that OpenGL binds it as.
    virtual unsigned Binding() const;

protected:
    /// Does what must be done between drawing into the texture and reading it.
    virtual void Finish() const {}
    bool HasSmallerCopies() const { return m_filter >= TextureFilter::Trilinear; }
    virtual void Create() const;
    void ApplySampling() const;

    glm::ivec2 m_size{0, 0};
    mutable unsigned m_handle = 0;
    mutable bool m_samplingChanged = true;  // the filter or wrap has changed, or the smaller copies are outdated

private:
    static uint64_t NextId();

    uint64_t m_id = NextId();
    TextureFilter m_filter = TextureFilter::Bilinear;
    TextureWrap m_wrap = TextureWrap::Clamp;
    float m_mipBias = 0;
    Content m_content = Content::Colors;
    mutable Picture m_waiting;  // the pixels until the first drawing
};

/// What a texture that is drawn into keeps of each pixel.
enum class TargetKind : uint8_t {
    Colors,
    ColorsAndDepth,
    SmoothEdges,  // colours and depth, several samples of each
    Depth,        // read as a number
    Shadows,      // depth, read by comparing: sampler2DShadow
};

/// A texture that cameras and passes draw into.
class RenderTexture : public Texture {
    DESCRIBE(RenderTexture, Texture)
public:
    RenderTexture() = default;
    explicit RenderTexture(glm::ivec2 size, TargetKind kind = TargetKind::Colors);
    ~RenderTexture() override;

    /// Changes the size; the content is lost then.
    void Resize(glm::ivec2 size);
    TargetKind Kind() const { return m_kind; }

    /// The frame buffer's OpenGL name; only for engine/view.
    unsigned Framebuffer() const;

protected:
    void Create() const override;
    void Finish() const override;

private:
    void CreateDepthTexture() const;
    void AttachBuffer(unsigned& buffer, unsigned attachment, unsigned format) const;
    void Release();

    TargetKind m_kind = TargetKind::Colors;
    mutable unsigned m_framebuffer = 0;
    mutable unsigned m_depth = 0;
    // With smooth edges, drawing goes into the samples, which are merged into the texture when that is read.
    mutable unsigned m_samples = 0;
    mutable unsigned m_samplesFramebuffer = 0;
    mutable bool m_samplesAreNewer = false;
};

}  // namespace engine
