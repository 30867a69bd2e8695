#include "engine/view/texture.h"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Texture)
DESCRIBED(RenderTexture)

namespace {

/// Colours are stored multiplied by their alpha: edges then stay clean when pictures are scaled and laid over others.
Picture Multiplied(Picture picture) {
    for (Color32& pixel : picture.Pixels()) {
        auto scaled = [&](uint8_t channel) { return static_cast<uint8_t>((channel * pixel.a + 127) / 255); };
        pixel = {scaled(pixel.r), scaled(pixel.g), scaled(pixel.b), pixel.a};
    }
    return picture;
}

Picture Divided(Picture picture) {
    for (Color32& pixel : picture.Pixels()) {
        if (pixel.a != 0 && pixel.a != 255) {
            auto full = [&](uint8_t channel) {
                return static_cast<uint8_t>(std::min(255, (channel * 255 + pixel.a / 2) / pixel.a));
            };
            pixel = {full(pixel.r), full(pixel.g), full(pixel.b), pixel.a};
        }
    }
    return picture;
}

const bool s_loadable = Assets::Register<Texture>(
    {"pictures", {".png", ".jpg"}, [](const std::filesystem::path& file, const std::string&) -> Assets::Maker {
         std::optional<Picture> picture = Picture::Load(file);
         if (!picture) {
             throw std::runtime_error(file.string() + " is no picture");
         }
         return [picture = std::move(*picture)] { return std::make_shared<Texture>(picture); };
     }});

}  // namespace

Texture::Texture(Picture picture, Content content)
    : m_size(picture.Size()),
      m_content(content),
      m_waiting(content == Content::Colors ? Multiplied(std::move(picture)) : std::move(picture)) {}

uint64_t Texture::NextId() {
    static uint64_t last = 0;
    return ++last;
}

Texture::~Texture() {
    if (m_handle) {
        glDeleteTextures(1, &m_handle);
    }
}

unsigned Texture::Handle() const {
    if (!m_handle) {
        Window::Get();  // there must be a drawing context
        Create();
    }
    if (m_samplingChanged) {
        ApplySampling();
    }
    return m_handle;
}

void Texture::Create() const {
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_2D, m_handle);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, m_size.x, m_size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 m_waiting.IsEmpty() ? nullptr : m_waiting.Pixels().data());
    m_waiting = Picture();
}

void Texture::SetFilter(TextureFilter filter) {
    m_filter = filter;
    m_samplingChanged = true;
}

void Texture::SetWrap(TextureWrap wrap) {
    m_wrap = wrap;
    m_samplingChanged = true;
}

void Texture::ApplySampling() const {
    glBindTexture(GL_TEXTURE_2D, m_handle);
    if (m_filter == TextureFilter::Trilinear) {
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    int enlarged = m_filter == TextureFilter::Point ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, enlarged);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    m_filter == TextureFilter::Trilinear ? GL_LINEAR_MIPMAP_LINEAR : enlarged);
    int wrap = m_wrap == TextureWrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    m_samplingChanged = false;
}

void Texture::Replace(glm::ivec2 corner, const Picture& part) {
    Picture sent = m_content == Content::Colors ? Multiplied(part) : part;
    glBindTexture(GL_TEXTURE_2D, Handle());
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, part.Size().x, part.Size().y, GL_RGBA, GL_UNSIGNED_BYTE,
                    sent.Pixels().data());
    m_samplingChanged = m_filter == TextureFilter::Trilinear;
}

Picture Texture::Read() const {
    if (!m_waiting.IsEmpty()) {
        return m_content == Content::Colors ? Divided(m_waiting) : m_waiting;
    }
    Picture picture(m_size);
    glBindTexture(GL_TEXTURE_2D, Handle());
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
    return m_content == Content::Colors ? Divided(std::move(picture)) : picture;
}

RenderTexture::RenderTexture(glm::ivec2 size, bool depth) : m_hasDepth(depth) {
    m_size = size;
}

RenderTexture::~RenderTexture() {
    Release();
}

void RenderTexture::Release() {
    if (m_framebuffer) {
        glDeleteFramebuffers(1, &m_framebuffer);
        glDeleteRenderbuffers(1, &m_depth);
        glDeleteTextures(1, &m_handle);
        m_framebuffer = m_depth = m_handle = 0;
    }
}

void RenderTexture::Resize(glm::ivec2 size) {
    if (size != m_size) {
        Release();
        m_size = size;
    }
}

void RenderTexture::Create() const {
    Texture::Create();
    ApplySampling();
    glGenFramebuffers(1, &m_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_handle, 0);
    if (m_hasDepth) {
        glGenRenderbuffers(1, &m_depth);
        glBindRenderbuffer(GL_RENDERBUFFER, m_depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, m_size.x, m_size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depth);
    }
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        throw std::runtime_error("A picture of this size can't be drawn into");
    }
}

unsigned RenderTexture::Framebuffer() const {
    Handle();
    m_samplingChanged = Filter() == TextureFilter::Trilinear;
    return m_framebuffer;
}

}  // namespace engine
