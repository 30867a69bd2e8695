#include "engine/view/atlas.h"

#include <stb/stb_rect_pack.h>

#include <algorithm>

#include "engine/program/clock.h"

namespace engine {

namespace {

constexpr int kFirstSide = 1024;
constexpr int kUsualSide = 2048;
constexpr int kLastSide = 4096;
constexpr Atlas::Key kWhite{0, 0};

/// The atlas's texture. Only the places of its pictures are ever read, so the other pixels needn't be cleared and sent.
class Room final : public Texture {
public:
    explicit Room(int side) { m_size = {side, side}; }
};

}  // namespace

Atlas& Atlas::Shared() {
    static auto* atlas = new Atlas;  // never destroyed: its texture would outlive the drawing context
    return *atlas;
}

Atlas::Atlas() : m_packer(std::make_unique<stbrp_context>()) {
    StartAnew(kFirstSide);
}

Atlas::~Atlas() = default;

/// The size of the next texture. If the atlas took many frames to fill up, most of it is no longer shown, which is no
/// reason for a larger texture (up to 64 MB).
int Atlas::NextSide() const {
    constexpr int64_t kFewFrames = 300;
    int side = m_texture->Width();
    bool grows = side < kUsualSide || Clock::Frame() - m_startedInFrame < kFewFrames;
    return grows ? std::min(side * 2, kLastSide) : side;
}

void Atlas::StartAnew(int side) {
    m_places.clear();
    m_nodes.resize(static_cast<size_t>(side));
    stbrp_init_target(m_packer.get(), side, side, m_nodes.data(), side);
    m_unsent.clear();
    if (!m_texture || m_texture->Width() != side) {
        m_texture = std::make_shared<Room>(side);
    }
    m_startedInFrame = Clock::Frame();
    ++m_version;
}

Atlas::Place Atlas::Add(const Key& key, const Entry& entry) {
    const Picture& picture = entry.picture;
    if (picture.IsEmpty()) {
        return m_places[key] = {};
    }
    // One pixel around each picture repeats its edge, so that enlarged pictures don't mix with their neighbours.
    glm::ivec2 size = picture.Size();
    stbrp_rect rect{.id = 0, .w = size.x + 2, .h = size.y + 2, .x = 0, .y = 0, .was_packed = 0};
    if (!stbrp_pack_rects(m_packer.get(), &rect, 1)) {
        StartAnew(NextSide());
        stbrp_pack_rects(m_packer.get(), &rect, 1);
    }
    Picture framed({rect.w, rect.h});
    for (int y = 0; y < rect.h; ++y) {
        for (int x = 0; x < rect.w; ++x) {
            framed.At(x, y) = picture.At(std::clamp(x - 1, 0, size.x - 1), std::clamp(y - 1, 0, size.y - 1));
        }
    }
    m_unsent.push_back({std::move(framed), {rect.x, rect.y}});
    auto side = static_cast<float>(m_texture->Width());
    glm::vec2 corner(rect.x + 1, rect.y + 1);
    return m_places[key] = {glm::vec4(corner, corner + glm::vec2(size)) / side, size, entry.corner};
}

glm::vec2 Atlas::White() {
    Place place = Find(kWhite, [] { return Entry{Picture({2, 2}, {255, 255, 255, 255})}; });
    return {(place.uv.x + place.uv.z) / 2, (place.uv.y + place.uv.w) / 2};
}

const std::shared_ptr<Texture>& Atlas::GetTexture() {
    for (const Entry& entry : std::exchange(m_unsent, {})) {
        m_texture->Replace(entry.corner, entry.picture);
    }
    return m_texture;
}

}  // namespace engine
