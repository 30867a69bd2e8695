#include "engine/view/atlas.h"

#include <stb/stb_rect_pack.h>

#include <algorithm>

namespace engine {

namespace {

constexpr int kFirstSide = 1024;
constexpr int kLastSide = 4096;
constexpr Atlas::Key kWhite{0, 0};

}  // namespace

Atlas& Atlas::Shared() {
    static auto* atlas = new Atlas;  // its texture would outlive the drawing context
    return *atlas;
}

Atlas::Atlas() : m_packer(std::make_unique<stbrp_context>()) {
    StartAnew(kFirstSide);
}

Atlas::~Atlas() = default;

void Atlas::StartAnew(int side) {
    m_places.clear();
    m_nodes.resize(static_cast<size_t>(side));
    stbrp_init_target(m_packer.get(), side, side, m_nodes.data(), side);
    m_pixels = Picture({side, side});
    m_changedRows = {0, 0};
    m_texture = std::make_shared<Texture>(m_pixels);
    ++m_version;
}

Atlas::Place Atlas::Add(const Key& key, const Entry& entry) {
    const Picture& picture = entry.picture;
    if (picture.IsEmpty()) {
        return m_places[key] = {};
    }
    // One pixel around it repeats its edge, so that enlarged pictures don't mix with their neighbours.
    glm::ivec2 size = picture.Size();
    stbrp_rect rect{.id = 0, .w = size.x + 2, .h = size.y + 2, .x = 0, .y = 0, .was_packed = 0};
    if (!stbrp_pack_rects(m_packer.get(), &rect, 1)) {
        StartAnew(std::min(m_pixels.Size().x * 2, kLastSide));
        stbrp_pack_rects(m_packer.get(), &rect, 1);
    }
    for (int y = 0; y < rect.h; ++y) {
        for (int x = 0; x < rect.w; ++x) {
            m_pixels.At(rect.x + x, rect.y + y) =
                picture.At(std::clamp(x - 1, 0, size.x - 1), std::clamp(y - 1, 0, size.y - 1));
        }
    }
    bool isFirst = m_changedRows.x == m_changedRows.y;
    m_changedRows = {isFirst ? rect.y : std::min(m_changedRows.x, rect.y),
                     isFirst ? rect.y + rect.h : std::max(m_changedRows.y, rect.y + rect.h)};
    float side = static_cast<float>(m_pixels.Size().x);
    glm::vec2 corner(rect.x + 1, rect.y + 1);
    return m_places[key] = {glm::vec4(corner, corner + glm::vec2(size)) / side, size, entry.corner};
}

glm::vec2 Atlas::White() {
    Place place = Find(kWhite, [] { return Entry{Picture({2, 2}, {255, 255, 255, 255})}; });
    return {(place.uv.x + place.uv.z) / 2, (place.uv.y + place.uv.w) / 2};
}

const std::shared_ptr<Texture>& Atlas::GetTexture() {
    if (m_changedRows.x < m_changedRows.y) {
        Picture rows({m_pixels.Size().x, m_changedRows.y - m_changedRows.x});
        std::copy_n(&m_pixels.At(0, m_changedRows.x), rows.Pixels().size(), rows.Pixels().begin());
        m_texture->Replace({0, m_changedRows.x}, rows);
        m_changedRows = {0, 0};
    }
    return m_texture;
}

}  // namespace engine
