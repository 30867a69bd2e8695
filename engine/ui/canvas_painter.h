// Draws what a canvas shows: keeps the vertices of all its graphics in one buffer and sends only what has changed.
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/canvas_node.h"
#include "engine/view/mesh.h"

namespace engine {

class CanvasPainter {
public:
    void Begin();
    void Add(CanvasNode& node, const CanvasNode::Appearance& appearance, float scaleFactor);
    void End();
    void Draw(const glm::mat4& canvasToWorld, float scaleFactor) const;

private:
    /// Quads that lie together and are drawn alike.
    struct Run {
        std::shared_ptr<Material> material;
        std::weak_ptr<Texture> texture;
        Clip clip;
        size_t first;
        size_t count;
    };

    static void Build(CanvasNode& node, float pixelsPerUnit);
    void WriteVertices(CanvasNode& node, const Placement& placement, const Color& tint);

    std::vector<Run> m_runs;
    std::vector<QuadVertex> m_vertices;
    std::vector<std::pair<size_t, size_t>> m_changed;  // ranges of quads that have changed: first and end
    size_t m_used = 0;                                 // number of quads in use
    uint64_t m_list = 0;                               // number of the list that is being made
    uint64_t m_listBefore = 0;
    QuadBuffer m_buffer;
};

}  // namespace engine
