#include "engine/view/large_texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <thread>

#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/workers.h"
#include "engine/view/draw_list.h"
#include "engine/view/send_picture.h"

namespace engine {

namespace {

// Set while the program's globals are made, which happens on the main thread.
const std::thread::id kMainThread = std::this_thread::get_id();

/// All large textures. The list is never destroyed, because assets outlive main().
std::vector<LargeTexture*>& All() {
    static auto* all = new std::vector<LargeTexture*>;
    return *all;
}

std::future<Picture> DecodeOnWorker(const PictureFile& file) {
    return Workers::Run([file] { return Multiplied(file.Decode()); });
}

}  // namespace

Assets::Maker LargeTexture::Read(PictureFile file) {
    // Shared, because a future can't be copied along with the function returned below. On the main
    // thread it stays empty, and Create starts the decoding.
    auto pixels = std::make_shared<std::future<Picture>>();
    if (std::this_thread::get_id() != kMainThread) {  // whoever loads it in the background is about to show it
        std::promise<Picture> decoded;
        decoded.set_value(Multiplied(file.Decode()));
        *pixels = decoded.get_future();
    }
    return [file, pixels] { return std::make_shared<LargeTexture>(file, std::move(*pixels)); };
}

LargeTexture::LargeTexture(PictureFile file, std::future<Picture> pixels)
    : m_file(std::move(file)), m_pixels(std::move(pixels)), m_lastDrawn(Clock::RealTime()) {
    m_size = m_file.Size();
    All().push_back(this);
    KeepWithin(budget);
}

LargeTexture::~LargeTexture() {
    std::erase(All(), this);
}

// ---- Drawing

void LargeTexture::Create() const {
    m_lastDrawn = Clock::RealTime();
    glGenTextures(1, &m_handle);
    glBindTexture(GL_TEXTURE_2D, m_handle);
    SendPicture(GL_TEXTURE_2D, Picture(glm::ivec2(1)), HasSmallerCopies());
    if (m_pixels.valid()) {
        Upload();
    } else {
        m_pixels = DecodeOnWorker(m_file);
        // This texture now counts towards the budget. Its time was set above, so it isn't the one
        // to be freed.
        KeepWithin(budget);
    }
}

void LargeTexture::Finish() const {
    m_lastDrawn = Clock::RealTime();
    if (m_pixels.valid() && (Workers::IsDone(m_pixels) || !DrawList::IsInFrame())) {
        Upload();
    }
}

void LargeTexture::FinishDrawn() {
    for (const LargeTexture* texture : All()) {
        if (texture->m_handle && texture->m_pixels.valid()) {
            texture->Upload();
        }
    }
}

void LargeTexture::Upload() const {
    DrawList::NoteChange();
    try {
        // Taking the result empties the future even if decoding failed, so a broken picture isn't
        // tried again at each drawing.
        Picture picture = m_pixels.get();
        glBindTexture(GL_TEXTURE_2D, m_handle);
        SendPicture(GL_TEXTURE_2D, picture, HasSmallerCopies());
    } catch (...) {
        Log::Exception("The picture '" + name + "' stays clear");
    }
    m_samplingChanged = true;
}

// ---- The budget

void LargeTexture::KeepWithin(double megabytes) {
    double taken = 0;
    for (const LargeTexture* texture : All()) {
        taken += texture->Megabytes();
    }
    // The longest unused come first, so the loop can stop at the first one that was drawn
    // recently. With a budget of 48, four pictures of 2000 x 2000 pixels take 16 each, 64
    // together; freeing the oldest is enough.
    std::ranges::stable_sort(All(), {}, &LargeTexture::m_lastDrawn);
    for (LargeTexture* texture : All()) {
        if (taken <= megabytes || texture->m_lastDrawn > Clock::RealTime() - kSecondsKept) {
            return;
        }
        taken -= texture->Megabytes();
        texture->GivePixelsBack();
    }
}

void LargeTexture::GivePixelsBack() {
    m_pixels = {};
    if (m_handle) {
        DrawList::NoteChange();
        glDeleteTextures(1, &m_handle);
        m_handle = 0;
        m_samplingChanged = true;
    }
}

}  // namespace engine
