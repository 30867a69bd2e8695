/*
 * Keeps pictures as textures on the graphics card, and textures that can be drawn into. A texture
 * holds its picture in memory until its handle is first asked for; Handle then creates it,
 * finishes what was drawn and applies changed sampling. RenderTexture brings its own creation and
 * finishing, and its Framebuffer marks what the next Handle has to renew. Work that disturbs the
 * state of the drawing context is announced to DrawList first.
 */
#include "engine/view/texture.h"

#include <epoxy/gl.h>

#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/view/atlas.h"
#include "engine/view/draw_list.h"
#include "engine/view/graphics_device.h"
#include "engine/view/large_texture.h"
#include "engine/view/send_picture.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Texture)
DESCRIBED(RenderTexture)

namespace {

/// Whether the bound texture's smaller copies must be made. Those of a picture were sent with it; a texture that is
/// drawn into needs new ones each time.
bool NeedsSmallerCopies(const Texture& texture, unsigned binding) {
    if (dynamic_cast<const RenderTexture*>(&texture)) {
        return true;
    }
    int width = 0;
    // The size of a level can't be asked of a cube map as a whole, only of a face, so the first
    // one stands for all.
    unsigned face = binding == GL_TEXTURE_CUBE_MAP ? GL_TEXTURE_CUBE_MAP_POSITIVE_X : binding;
    glGetTexLevelParameteriv(face, 1, GL_TEXTURE_WIDTH, &width);
    return width == 0;
}

// Undoes the multiplication by alpha, rounded to the nearest: channel 64 with alpha 128 gives (64
// * 255 + 64) / 128 = 128. Alpha 0 can't be divided by, and 255 changes nothing. The minimum keeps
// a channel above its alpha from overflowing the byte.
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
         PictureFile content(file);
         if (std::max(content.Size().x, content.Size().y) > Atlas::kLargestSide) {
             return LargeTexture::Read(std::move(content));
         }
         // Decoding is done before the maker runs. The maker moves the picture out, so it is good
         // for one call.
         return [picture = content.Decode()]() mutable { return std::make_shared<Texture>(std::move(picture)); };
     }});

}  // namespace

// The size is read before the picture is moved away, so m_size must stay declared before
// m_waiting. Colours wait already multiplied by alpha, which Read has to undo.
Texture::Texture(Picture picture, Content content)
    : m_size(picture.Size()),
      m_content(content),
      m_waiting(content == Content::Colors ? Multiplied(std::move(picture)) : std::move(picture)) {}

// Starts at 1 and doesn't repeat, whereas the driver may give a deleted texture's handle to a new
// one.
uint64_t Texture::NextId() {
    static uint64_t last = 0;
    return ++last;
}

Texture::~Texture() {
    // For a RenderTexture, Release has already run and set the handle to 0, so nothing is deleted
    // twice.
    if (m_handle) {
        DrawList::NoteChange();
        glDeleteTextures(1, &m_handle);
    }
}

unsigned Texture::Handle() const {
    if (!m_handle) {
        Window::Get();  // there must be a drawing context
        DrawList::NoteChange();
        Create();
    }
    // Must come before the sampling: the smaller copies are made from the texture, which has to
    // hold the newest samples by then.
    Finish();
    if (m_samplingChanged) {
        DrawList::NoteChange();
        ApplySampling();
    }
    return m_handle;
}

unsigned Texture::Binding() const {
    return GL_TEXTURE_2D;
}

void Texture::Create() const {
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_2D, m_handle);
    if (m_waiting.IsEmpty()) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, m_size.x, m_size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    } else {
        SendPicture(GL_TEXTURE_2D, m_waiting, HasSmallerCopies());
        // Frees the copy in memory; from now on Read has to fetch the pixels from the card.
        m_waiting = Picture();
    }
}

// The setters only note the change. It reaches the card with the next Handle, so they need no
// drawing context.
void Texture::SetFilter(TextureFilter filter) {
    m_samplingChanged |= filter != m_filter;
    m_filter = filter;
}

void Texture::SetWrap(TextureWrap wrap) {
    m_wrap = wrap;
    m_samplingChanged = true;
}

void Texture::SetMipBias(float bias) {
    m_samplingChanged |= bias != m_mipBias;
    m_mipBias = bias;
}

void Texture::ApplySampling() const {
    unsigned binding = Binding();
    glBindTexture(binding, m_handle);
    if (HasSmallerCopies() && NeedsSmallerCopies(*this, binding)) {
        glGenerateMipmap(binding);
    }
    int enlarged = m_filter == TextureFilter::Point ? GL_NEAREST : GL_LINEAR;
    int shrunk = HasSmallerCopies() ? GL_LINEAR_MIPMAP_LINEAR : enlarged;
    float bias = m_mipBias;
    if (float most = GraphicsDevice::Get().mostAnisotropy; most > 1) {
        // The setting stays with the texture, so other filters must put it back to 1.
        glTexParameterf(binding, GL_TEXTURE_MAX_ANISOTROPY_EXT, m_filter == TextureFilter::Anisotropic ? most : 1);
    } else if (m_filter == TextureFilter::Anisotropic) {
        // The next best thing, at half the cost of Trilinear: it reads only one copy, a larger one than is due.
        shrunk = GL_LINEAR_MIPMAP_NEAREST;
        bias -= 1;
    }
    glTexParameteri(binding, GL_TEXTURE_MAG_FILTER, enlarged);
    glTexParameteri(binding, GL_TEXTURE_MIN_FILTER, shrunk);
    glTexParameterf(binding, GL_TEXTURE_LOD_BIAS, bias);
    int wrap = m_wrap == TextureWrap::Clamp ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glTexParameteri(binding, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(binding, GL_TEXTURE_WRAP_T, wrap);
    m_samplingChanged = false;
}

void Texture::Replace(glm::ivec2 corner, const Picture& part) {
    DrawList::NoteChange();
    Picture sent = m_content == Content::Colors ? Multiplied(part) : part;
    // Handle runs before the binding. A texture that doesn't exist yet thus gets its waiting
    // picture first, and the part lands on top of it.
    glBindTexture(GL_TEXTURE_2D, Handle());
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, part.Size().x, part.Size().y, GL_RGBA, GL_UNSIGNED_BYTE,
                    sent.Pixels().data());
    if (HasSmallerCopies()) {
        glGenerateMipmap(GL_TEXTURE_2D);
    }
}

Picture Texture::Read() const {
    if (const auto* large = dynamic_cast<const LargeTexture*>(this)) {
        return large->File().Decode();
    }
    // Not sent yet, so the picture can be read without creating the texture.
    if (!m_waiting.IsEmpty()) {
        return m_content == Content::Colors ? Divided(m_waiting) : m_waiting;
    }
    DrawList::NoteChange();
    Picture picture(m_size);
    glBindTexture(GL_TEXTURE_2D, Handle());
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
    return m_content == Content::Colors ? Divided(std::move(picture)) : picture;
}

RenderTexture::RenderTexture(glm::ivec2 size, TargetKind kind) : m_kind(kind) {
    m_size = size;
}

RenderTexture::~RenderTexture() {
    Release();
}

void RenderTexture::Release() {
    // The framebuffer tells whether anything was created. Kinds without depth or samples have 0
    // there, which the delete calls ignore.
    if (m_framebuffer) {
        DrawList::NoteChange();
        glDeleteFramebuffers(1, &m_framebuffer);
        glDeleteRenderbuffers(1, &m_depth);
        glDeleteTextures(1, &m_handle);
        glDeleteFramebuffers(1, &m_samplesFramebuffer);
        glDeleteRenderbuffers(1, &m_samples);
        m_framebuffer = m_depth = m_handle = m_samplesFramebuffer = m_samples = 0;
        m_samplesAreNewer = false;
    }
}

// What was drawn is lost when the size changes. The next Handle or Framebuffer creates everything
// anew, possibly under other numbers.
void RenderTexture::Resize(glm::ivec2 size) {
    if (size != m_size) {
        Release();
        m_size = size;
    }
}

void RenderTexture::Create() const {
    // Creation can happen while another target is drawn into, so that one is remembered and bound
    // again at the end.
    int drawnInto = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnInto);
    glGenFramebuffers(1, &m_framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, m_framebuffer);
    if (m_kind == TargetKind::Depth || m_kind == TargetKind::Shadows) {
        CreateDepthTexture();
    } else {
        Texture::Create();
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_handle, 0);
    }
    ApplySampling();
    // Smooth edges take two framebuffers: drawing goes to this one with several samples for each
    // pixel, and Finish merges them into the texture of the first.
    if (m_kind == TargetKind::SmoothEdges) {
        glGenFramebuffers(1, &m_samplesFramebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, m_samplesFramebuffer);
        AttachBuffer(m_samples, GL_COLOR_ATTACHMENT0, GL_RGBA8);
    }
    // Goes to the framebuffer bound last. With smooth edges that is the one with the samples, as
    // its colours and depth must agree in their number.
    if (m_kind == TargetKind::ColorsAndDepth || m_kind == TargetKind::SmoothEdges) {
        AttachBuffer(m_depth, GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
    }
    bool isComplete = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    glBindFramebuffer(GL_FRAMEBUFFER, drawnInto);
    if (!isComplete) {
        throw std::runtime_error("A picture of this size can't be drawn into");
    }
}

// Expects the new framebuffer to be bound. For Shadows the card compares depths when a shader
// samples the texture; for Depth the shader reads the plain depth.
void RenderTexture::CreateDepthTexture() const {
    bool isCompared = m_kind == TargetKind::Shadows;
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_2D, m_handle);
    glTexImage2D(GL_TEXTURE_2D, 0, isCompared ? GL_DEPTH_COMPONENT16 : GL_DEPTH_COMPONENT24, m_size.x, m_size.y, 0,
                 GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, isCompared ? GL_COMPARE_REF_TO_TEXTURE : GL_NONE);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, m_handle, 0);
    // There is no colour to draw or read, and without saying so the framebuffer can count as
    // incomplete.
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

void RenderTexture::AttachBuffer(unsigned& buffer, unsigned attachment, unsigned format) const {
    constexpr int kSamples = 4;
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    // With 0 samples this is an ordinary buffer.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, m_kind == TargetKind::SmoothEdges ? kSamples : 0, format,
                                     m_size.x, m_size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
}

void RenderTexture::Finish() const {
    // Clears the mark while testing it, so repeated calls without new drawing cost nothing.
    if (!std::exchange(m_samplesAreNewer, false)) {
        return;
    }
    DrawList::NoteChange();
    int drawnInto = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnInto);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, m_samplesFramebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, m_framebuffer);
    // Merging samples needs areas of equal size on both sides.
    glBlitFramebuffer(0, 0, m_size.x, m_size.y, 0, 0, m_size.x, m_size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, drawnInto);
}

unsigned RenderTexture::Framebuffer() const {
    if (!m_framebuffer) {
        // Comes before the marks below, since Handle would clear them again.
        Handle();
    }
    // Whoever asks is taken to draw, so smaller copies and merged samples count as outdated. Ask
    // again before drawing more after a Handle, or the texture keeps its older content.
    m_samplingChanged |= HasSmallerCopies();
    m_samplesAreNewer = m_kind == TargetKind::SmoothEdges;
    return m_samplesAreNewer ? m_samplesFramebuffer : m_framebuffer;
}

}  // namespace engine
