/*
 * Builds sphere and box meshes from computed vertices and index lists, and finds the middle of a
 * model from its renderers' boxes. The sphere's two helpers share one vertex order: top pole,
 * rings from top to bottom, bottom pole. Changing that order in one means changing the other.
 */
#include "foundation/graphics/mesh_utils.h"

#include "engine/view/renderer.h"
#include "foundation/maths/directions.h"

namespace gridlane {

namespace {

constexpr uint32_t kSteps = 24;
constexpr uint32_t kRings = 16;
// Both seam points have the same position but u = 0 and u = 1, so the texture doesn't run
// backwards across the last step.
constexpr uint32_t kPerRing = kSteps + 1;  // the points on the seam exist twice

std::vector<MeshVertex> SphereVertices(float radius) {
    std::vector<MeshVertex> vertices{{.position = {0, radius, 0}, .uv = {0, 1}}};
    for (uint32_t ring = 0; ring < kRings; ++ring) {
        // Runs from 1/17 to 16/17, so no ring falls on a pole.
        float share = static_cast<float>(ring + 1) / (kRings + 1);
        float down = glm::pi<float>() * share;
        for (uint32_t step = 0; step < kPerRing; ++step) {
            // The remainder gives step 24 exactly the angle of step 0, so rounding can't open a
            // gap at the seam.
            float round = 2 * glm::pi<float>() * static_cast<float>(step % kSteps) / kSteps;
            glm::vec3 way(std::sin(down) * std::cos(round), std::cos(down), std::sin(down) * std::sin(round));
            vertices.push_back({.position = way * radius, .uv = {static_cast<float>(step) / kSteps, 1 - share}});
        }
    }
    vertices.push_back({.position = {0, -radius, 0}, .uv = {0, 0}});
    for (MeshVertex& vertex : vertices) {
        vertex.normal = DirectionOf(vertex.position);
    }
    return vertices;
}

std::vector<uint32_t> SphereTriangles(uint32_t vertices) {
    std::vector<uint32_t> triangles;
    for (uint32_t step = 0; step < kSteps; ++step) {
        triangles.insert(triangles.end(), {step + 2, step + 1, 0});
    }
    for (uint32_t ring = 0; ring + 1 < kRings; ++ring) {
        for (uint32_t step = 0; step < kSteps; ++step) {
            // Index 0 is the pole, hence the 1. Ring 0, step 0 gives upper 1 and lower 26, so the
            // triangles are 1, 2, 27 and 1, 27, 26.
            uint32_t upper = 1 + kPerRing * ring + step;
            uint32_t lower = upper + kPerRing;
            triangles.insert(triangles.end(), {upper, upper + 1, lower + 1, upper, lower + 1, lower});
        }
    }
    for (uint32_t step = 0; step < kSteps; ++step) {
        // Counts back from the bottom pole: with 402 vertices, step 0 gives 401, 399, 400 and step
        // 23 gives 401, 376, 377.
        triangles.insert(triangles.end(), {vertices - 1, vertices - step - 3, vertices - step - 2});
    }
    // The loops write 2304 indices and this makes them 2412; the added zeros all name vertex 0.
    triangles.resize(6 * vertices);  // fills up with triangles that have no area
    return triangles;
}

}  // namespace

std::shared_ptr<Mesh> MeshUtils::GetSphere(float radius) {
    std::vector<MeshVertex> vertices = SphereVertices(radius);
    std::vector<uint32_t> triangles = SphereTriangles(static_cast<uint32_t>(vertices.size()));
    return std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
}

std::shared_ptr<Mesh> MeshUtils::GetCube(float xSize, float ySize, float zSize) {
    glm::vec3 size(xSize, ySize, zSize);
    std::vector<MeshVertex> corners;
    for (int i = 0; i < 8; ++i) {
        // Bit 0 of i picks the side in x, bit 2 in y and bit 1 in z: corner 5 is at +x, +y, -z.
        // The index list below relies on this numbering.
        corners.push_back({.position = glm::vec3(i & 1, i >> 2 & 1, i >> 1 & 1) * size - size / 2.f});
    }
    return std::make_shared<Mesh>(std::move(corners),
                                  std::vector<uint32_t>{1, 0, 4, 4, 5, 1, 2, 6, 4, 4, 0, 2, 3, 7, 6, 6, 2, 3,
                                                        5, 7, 3, 3, 1, 5, 6, 7, 5, 5, 4, 6, 2, 0, 1, 1, 3, 2});
}

glm::vec3 ModelUtils::CalculateCenter(const SceneObject& model) {
    std::vector<Ref<Renderer>> renderers = model.FindAllBelow<Renderer>(Inactive::Skip);
    // Starts from a real box, so that the default one can't affect the result when something is
    // drawn.
    Bounds whole = renderers.empty() ? Bounds() : renderers[0]->WorldBounds();
    for (const Ref<Renderer>& renderer : renderers) {
        whole.Include(renderer->WorldBounds());
    }
    return whole.Center();
}

}  // namespace gridlane
