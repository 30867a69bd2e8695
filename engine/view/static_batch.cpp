/*
 * Merges meshes by gathering their vertices and triangles in shapes, keyed by look and ground
 * cell, and then making one object with a renderer for each shape. Add and AddSpread fill the
 * shapes, and Build empties them into the scene. Combine does both for renderers that are already
 * there.
 */
#include "engine/view/static_batch.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

// The key holds the look's index in m_looks, through which Build finds the look again, so looks
// must keep their places. Height is ignored: with cells of 100, the place (250, 30, -20) falls
// into cell (2, -1). The returned reference survives later insertions, because a map doesn't move
// its elements.
StaticBatch::Shape& StaticBatch::ShapeAt(const Look& look, glm::vec3 place) {
    size_t number = std::ranges::find(m_looks, look) - m_looks.begin();
    if (number == m_looks.size()) {
        m_looks.push_back(look);
    }
    glm::ivec3 cell = glm::floor(place / m_cellSize);
    return m_shapes[{number, cell.x, cell.z}];
}

void StaticBatch::Add(const Look& look, std::span<const MeshVertex> vertices, std::span<const uint32_t> triangles) {
    if (vertices.empty()) {
        return;
    }
    Shape& shape = ShapeAt(look, vertices[0].position);
    // Corners count from the start of the added shape, so they are shifted: corner 2, added to a
    // shape of 10 vertices, becomes 12.
    auto first = static_cast<uint32_t>(shape.vertices.size());
    shape.vertices.insert(shape.vertices.end(), vertices.begin(), vertices.end());
    for (uint32_t corner : triangles) {
        shape.triangles.push_back(first + corner);
    }
}

void StaticBatch::AddSpread(const Look& look, std::span<const MeshVertex> vertices,
                            std::span<const uint32_t> triangles) {
    std::map<std::pair<const Shape*, uint32_t>, uint32_t> copies;  // the copy of a vertex in a cell
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        Shape& shape = ShapeAt(look, vertices[triangles[i]].position);
        for (uint32_t corner : triangles.subspan(i, 3)) {
            // A vertex shared by triangles of one cell is stored there once; a cell that needs it
            // too gets its own copy. The size before the insertion is the new copy's index.
            auto [copy, isNew] = copies.try_emplace({&shape, corner}, static_cast<uint32_t>(shape.vertices.size()));
            if (isNew) {
                shape.vertices.push_back(vertices[corner]);
            }
            shape.triangles.push_back(copy->second);
        }
    }
}

std::vector<Ref<MeshRenderer>> StaticBatch::Build(SceneObject& parent) {
    std::vector<Ref<MeshRenderer>> renderers;
    // The exchange empties the batch at once, while the loop keeps the old shapes alive and may
    // move their contents out.
    for (auto& [key, shape] : std::exchange(m_shapes, {})) {
        const Look& look = m_looks[std::get<0>(key)];
        SceneObject& object = SceneObject::Create(look.material ? look.material->name : "Batch");
        object.SetParent(&parent, Keep::World);
        object.SetLayer(look.layer);
        MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
        renderer.mesh = std::make_shared<Mesh>(std::move(shape.vertices), std::move(shape.triangles));
        renderer.material = look.material;
        renderer.castsShadows = look.castsShadows;
        renderer.lightmapIndex = look.lightmapIndex;
        const auto& [scaleX, scaleY, offsetX, offsetY] = look.lightmapScaleOffset;
        renderer.lightmapScaleOffset = {scaleX, scaleY, offsetX, offsetY};
        renderers.emplace_back(renderer);
    }
    return renderers;
}

Routine StaticBatch::BuildAndSend(Ref<SceneObject> parent) {
    constexpr size_t kVerticesInAFrame = 40000;
    size_t sent = 0;
    for (const Ref<MeshRenderer>& renderer : Build(*parent)) {
        // Checked before sending, so a frame can exceed the limit: of meshes with 30000, 30000 and
        // 5000 vertices, the first two go together and the third waits.
        if (sent >= kVerticesInAFrame) {
            sent = 0;
            AWAIT(NextFrame);
        }
        sent += renderer->mesh->Vertices().size();
        renderer->mesh->LeaveToCard();
    }
}

void StaticBatch::Combine(SceneObject& root) {
    constexpr float kCellSize = 100;
    StaticBatch batch(kCellSize);
    for (const Ref<MeshRenderer>& renderer : root.FindAllBelow<MeshRenderer>(Inactive::Skip)) {
        if (renderer->isStatic && renderer->IsEnabled() && renderer->mesh) {
            // A separate mesh takes the vertices in world space, which Add expects; the renderer's
            // own mesh may be shared and stays as it is.
            Mesh placed;
            placed.Add(*renderer->mesh, renderer->GetTransform().ToWorld());
            glm::vec4 map = renderer->lightmapScaleOffset;
            batch.Add({renderer->material,
                       renderer->Owner().Layer(),
                       renderer->castsShadows,
                       renderer->lightmapIndex,
                       {map.x, map.y, map.z, map.w}},
                      placed.Vertices(), placed.Triangles());
            renderer->SetEnabled(false);
        }
    }
    batch.Build(root);
}

}  // namespace engine
