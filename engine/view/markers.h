// Lines and spheres in space, by which tools show what has no shape of its own.
#pragma once

#include <vector>

#include "engine/view/color.h"
#include "engine/view/mesh.h"
#include "engine/view/renderer.h"

namespace engine {

/// Markers stay until they are cleared, and nothing hides them. All places are in world space.
class Markers : public Renderer {
    DESCRIBE(Markers, Renderer)
public:
    void Clear();

    /// A line that is equally wide at any distance: `width` is in pixels of a picture that is 1080 high.
    void Line(glm::vec3 from, glm::vec3 to, const Color& color, float width = 3);
    void Sphere(glm::vec3 center, float radius, const Color& color);
    /// A sphere drawn as three circles.
    void WireSphere(glm::vec3 center, float radius, const Color& color);

    Bounds WorldBounds() const override { return m_bounds; }
    int Queue() const override { return 4000; }
    void Draw(const Camera& camera) override;

private:
    struct Stroke {
        glm::vec3 from, to;
        Color32 color;
        float width;
    };
    struct Ball {
        glm::vec3 center;
        float radius;
        Color32 color;
    };

    void AddQuad(const Stroke& stroke, const Camera& camera);
    void AddQuad(const Ball& ball, const Camera& camera);

    std::vector<Stroke> m_strokes;
    std::vector<Ball> m_balls;
    Bounds m_bounds;
    std::vector<QuadVertex> m_vertices;
    QuadBuffer m_quads;
    std::shared_ptr<Material> m_material;
};

}  // namespace engine
