/*
 * Turns the visible graphics of a canvas into as few draw calls as their order allows. A list is
 * made by Begin, then Add for the nodes in drawing order, then End, which sends the changed ranges
 * to the buffer; Draw only reads the result. Work is saved in two stages: a node's quads are
 * rebuilt only when the graphic, its size, the letter scale or the atlas changes, and its vertices
 * are written again only when its place in the array, placement or tint changes.
 */
#include "engine/ui/canvas_painter.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/view/atlas.h"
#include "engine/view/graphics.h"

namespace engine {

namespace {

const std::shared_ptr<Material>& InterfaceMaterial() {
    static const auto* material = new auto(std::make_shared<Material>(Assets::Get<Shader>("interface")));
    return *material;
}

/// The scale at which letters are drawn. It changes only in steps of a fifth, so that growing and shrinking elements
/// stay cheap.
float PixelsPerUnit(const Placement& placement, float scaleFactor) {
    float scale = glm::length(placement[0]);
    // Scales close to 1 use the plain factor, and 0 must not reach the logarithm below.
    if (std::abs(scale - 1) < 0.01f || scale <= 0) {
        return scaleFactor;
    }
    // Rounds to quarter powers of two: for a scale of 1.5, log2 is 0.585, times 4 is 2.34, rounded
    // 2, which gives 2^0.5 or about 1.41.
    return scaleFactor * std::exp2(std::round(std::log2(scale) * 4) / 4);
}

/// Moves an upright element onto whole pixels.
Placement Snapped(Placement placement, float scaleFactor) {
    // Only placements without a turn qualify. At a scale factor of 2, x = 10.3 becomes 20.6
    // pixels, rounded 21, and so 10.5.
    if (placement[0].y == 0 && placement[1].x == 0) {
        placement[3].x = std::round(placement[3].x * scaleFactor) / scaleFactor;
        placement[3].y = std::round(placement[3].y * scaleFactor) / scaleFactor;
    }
    return placement;
}

/// Whether there is nothing to see, as in the large areas of lists that only catch the pointer. Without a graphics
/// card, drawing them takes as long as a picture.
bool IsTransparent(const QuadList& quads) {
    return std::ranges::all_of(quads.vertices, [](const QuadVertex& vertex) { return vertex.color.a == 0; });
}

}  // namespace

void CanvasPainter::Begin() {
    // Shared by all painters, so that a number stands for one list of one painter, and a node
    // drawn elsewhere isn't taken for one that is in place here.
    static uint64_t lists = 0;
    m_runs.clear();
    m_used = 0;
    m_listBefore = std::exchange(m_list, ++lists);
}

void CanvasPainter::Build(CanvasNode& node, float pixelsPerUnit) {
    Graphic& graphic = *node.graphic;
    CanvasNode::Drawn& drawn = node.drawn;
    uint32_t atlasVersion = Atlas::Shared().Version();
    if (!graphic.m_changed && drawn.quads.pixelsPerUnit == pixelsPerUnit && drawn.atlasVersion == atlasVersion &&
        drawn.area == node.area) {
        return;
    }
    // The flag and the values compared above are stored before building. A graphic that throws
    // therefore stays empty until something changes, instead of failing again in every list.
    graphic.m_changed = false;
    drawn.atlasVersion = atlasVersion;
    drawn.area = node.area;
    drawn.list = 0;
    drawn.quads.pixelsPerUnit = pixelsPerUnit;
    drawn.quads.vertices.clear();
    try {
        graphic.Build(drawn.quads);
        drawn.texture = graphic.MainTexture();
        const std::shared_ptr<Material>& own = graphic.GetMaterial();
        drawn.material = graphic.ModifiedMaterial(own && own->GetShader() ? own : InterfaceMaterial());
        // Holds only for the interface material, as another one might show something whatever the
        // alpha of the vertices.
        if (drawn.material == InterfaceMaterial() && IsTransparent(drawn.quads)) {
            drawn.quads.vertices.clear();
        }
    } catch (...) {
        drawn.quads.vertices.clear();
        Log::Exception("Building " + graphic.Owner().Path());
    }
}

void CanvasPainter::Add(CanvasNode& node, const CanvasNode::Appearance& appearance, float scaleFactor) {
    const Graphic& graphic = *node.graphic;
    CanvasNode::Drawn& drawn = node.drawn;
    Build(node, PixelsPerUnit(appearance.placement, scaleFactor));
    size_t quads = drawn.quads.vertices.size() / 4;
    if (quads == 0) {
        return;
    }
    // Nodes lie in the array without gaps, in drawing order, so each has to start where the one
    // before ended. When one moves or grows, those behind it are checked against the new position
    // in turn.
    if (drawn.first != m_used || quads > drawn.room) {
        // A graphic whose number of quads grows gets some to spare, so that those behind it can stay in their place
        // next time.
        drawn.room = drawn.room != 0 && quads > drawn.room ? quads + quads / 4 + 2 : std::max(quads, drawn.room);
        drawn.first = m_used;
        drawn.list = 0;
    }
    m_used += drawn.room;

    // The groups' alpha goes into the tint, so a fade rewrites vertices but needs no new quads.
    Color tint = graphic.Tint() * Color(1, 1, 1, appearance.alpha);
    Placement snapped = graphic.SnapsToPixels() ? Snapped(appearance.placement, scaleFactor) : appearance.placement;
    if (drawn.list != m_listBefore || snapped != drawn.placement || tint != drawn.tint) {
        WriteVertices(node, snapped, tint);
    }
    drawn.list = m_list;
    Clip clip = graphic.IsMaskable() ? appearance.clip : Clip();
    Run* last = m_runs.empty() ? nullptr : &m_runs.back();
    // Only the last run may be extended, since joining an earlier one would change the order of
    // drawing.
    if (last && last->material == drawn.material && last->texture.lock() == drawn.texture.lock() &&
        last->clip == clip) {
        last->count = m_used - last->first;
    } else {
        m_runs.push_back({drawn.material, drawn.texture, clip, drawn.first, drawn.room});
    }
}

void CanvasPainter::WriteVertices(CanvasNode& node, const Placement& placement, const Color& tint) {
    CanvasNode::Drawn& drawn = node.drawn;
    // Add has already counted this node's room in m_used, so the array is sure to hold it. Growing
    // at least twofold keeps copies rare.
    if (m_vertices.size() < m_used * 4) {
        m_vertices.resize(std::max(m_used * 4, m_vertices.size() * 2));
    }
    QuadVertex* written = &m_vertices[drawn.first * 4];
    bool isTinted = tint != Color();
    for (const QuadVertex& vertex : drawn.quads.vertices) {
        Color32 color = isTinted ? (Color(vertex.color) * tint).ToBytes() : vertex.color;
        *written++ = {Apply(placement, glm::vec2(vertex.position)), vertex.uv, color};
    }
    // Spare quads have four equal corners and so cover nothing, though the run draws them too.
    std::fill(written, &m_vertices[drawn.first * 4] + drawn.room * 4, QuadVertex());
    drawn.placement = placement;
    drawn.tint = tint;

    constexpr size_t kGap = 64;  // quads; sending a few more costs less than sending twice
    size_t end = drawn.first + drawn.room;
    // After a range of 0 to 100, a node at 150 extends it, as 150 is at most 164; one at 200
    // starts a new range.
    if (!m_changed.empty() && drawn.first >= m_changed.back().first && drawn.first <= m_changed.back().second + kGap) {
        m_changed.back().second = std::max(m_changed.back().second, end);
    } else {
        m_changed.emplace_back(drawn.first, end);
    }
}

void CanvasPainter::End() {
    if (m_used > m_buffer.Capacity()) {
        m_buffer.Reserve(m_vertices.size() / 4);
        // After the buffer has been made larger, all quads in use are sent, not just the changed
        // ones.
        m_changed.assign(1, {0, m_used});
    }
    for (auto [first, end] : m_changed) {
        m_buffer.Write(first, std::span(m_vertices).subspan(first * 4, (end - first) * 4));
    }
    m_changed.clear();
}

void CanvasPainter::Draw(const glm::mat4& canvasToWorld, float scaleFactor) const {
    static const ValueId clipArea = "_ClipArea";
    static const ValueId clipRoundArea = "_ClipRoundArea";
    static const ValueId clipShape = "_ClipShape";
    for (const Run& run : m_runs) {
        if (!run.clip.isEndless) {
            Graphics::SetGlobal(clipArea, glm::vec4(run.clip.area.min, run.clip.area.Max()));
            Graphics::SetGlobal(clipRoundArea, glm::vec4(run.clip.roundArea.min, run.clip.roundArea.Max()));
            // The second value is the size of a pixel in canvas units: 0.5 at a scale factor of 2.
            Graphics::SetGlobal(clipShape, glm::vec4(run.clip.cornerRadius, 1 / scaleFactor, 0, 0));
        }
        Graphics::EnableKeyword("CLIPPED", !run.clip.isEndless);
        std::shared_ptr<Texture> own = run.texture.lock();
        const Texture& texture = own ? *own : *Atlas::Shared().GetTexture();
        Graphics::Draw(m_buffer, run.first, run.count, *run.material, &texture, canvasToWorld);
    }
    // The keyword outlasts this call, so it is switched off for whatever is drawn next.
    Graphics::EnableKeyword("CLIPPED", false);
}

}  // namespace engine
