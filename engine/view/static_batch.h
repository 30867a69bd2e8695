// Many small things that never move, drawn as a few large ones.
#pragma once

#include <map>
#include <tuple>
#include <vector>

#include "engine/scene/routine.h"
#include "engine/view/renderer.h"

namespace engine {

/// Collects shapes in square cells of the ground, one mesh for each cell and look, so that a camera can still leave out
/// the cells that it doesn't see.
class StaticBatch {
public:
    struct Look {
        std::shared_ptr<Material> material{};
        int layer = 0;
        bool castsShadows = false;
        int lightmapIndex = -1;
        std::array<float, 4> lightmapScaleOffset{1, 1, 0, 0};

        friend auto operator<=>(const Look&, const Look&) = default;
    };

    explicit StaticBatch(float cellSize) : m_cellSize(cellSize) {}

    /// Adds a shape in world space. All of it goes into the cell of its first vertex.
    void Add(const Look& look, std::span<const MeshVertex> vertices, std::span<const uint32_t> triangles);
    /// Adds a shape that reaches over many cells: each of its triangles goes into its own cell.
    void AddSpread(const Look& look, std::span<const MeshVertex> vertices, std::span<const uint32_t> triangles);
    /// Makes objects below `parent` from everything that was added. The batch is empty afterwards.
    std::vector<Ref<MeshRenderer>> Build(SceneObject& parent);
    /// The same, and sends the meshes to the graphics card over some frames, which spares the first picture that work.
    Routine BuildAndSend(Ref<SceneObject> parent);

    /// Merges the static renderers below `root` that are drawn now, and switches them off.
    static void Combine(SceneObject& root);

private:
    struct Shape {
        std::vector<MeshVertex> vertices;
        std::vector<uint32_t> triangles;
    };
    Shape& ShapeAt(const Look& look, glm::vec3 place);

    float m_cellSize;
    std::vector<Look> m_looks;  // in the order in which they came
    std::map<std::tuple<size_t, int, int>, Shape> m_shapes;
};

}  // namespace engine
