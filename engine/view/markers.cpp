/*
 * Collects lines and balls in world space and turns them into flat quads that face the camera. The
 * shapes stay until Clear, but the quads are built again in each Draw, because they depend on
 * where that camera is.
 */
#include "engine/view/markers.h"

#include <glm/gtc/constants.hpp>

#include "engine/assets/assets.h"
#include "engine/scene/transform.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "engine/view/material.h"

namespace engine {

DESCRIBED(Markers)

void Markers::Clear() {
    m_strokes.clear();
    m_balls.clear();
    m_bounds = {};
}

void Markers::Line(glm::vec3 from, glm::vec3 to, const Color& color, float width) {
    m_strokes.push_back({from, to, color.ToBytes(), width});
    m_bounds.Include(from);
    m_bounds.Include(to);
}

void Markers::Sphere(glm::vec3 center, float radius, const Color& color) {
    m_balls.push_back({center, radius, color.ToBytes()});
    m_bounds.Include(Bounds{center - radius, center + radius});
}

void Markers::WireSphere(glm::vec3 center, float radius, const Color& color) {
    constexpr int kPieces = 24;
    // Three circles of 24 lines, 15 degrees apart: in the xy, yz and zx planes. The last line ends
    // at index 24, a full turn, which closes the circle.
    for (int axis = 0; axis < 3; ++axis) {
        auto corner = [&](int index) {
            float angle = glm::two_pi<float>() * static_cast<float>(index) / kPieces;
            glm::vec3 place = center;
            place[axis] += radius * std::cos(angle);
            place[(axis + 1) % 3] += radius * std::sin(angle);
            return place;
        };
        for (int piece = 0; piece < kPieces; ++piece) {
            Line(corner(piece), corner(piece + 1), color, 2);
        }
    }
}

// The shader cuts a disc out of the square from -1 to 1. A line lies wholly in its middle.
void Markers::AddQuad(const Stroke& stroke, const Camera& camera) {
    const Transform& eye = camera.GetTransform();
    // At right angles to both the line and the view, so the strip shows its full width to the
    // camera. It is zero for a line without length or one that points straight at the eye;
    // normalizing that would divide by zero.
    glm::vec3 side = glm::cross(camera.isFlat ? eye.Forward() : stroke.from - eye.Position(), stroke.to - stroke.from);
    if (glm::length(side) == 0) {
        return;
    }
    auto reach = [&](glm::vec3 place) {
        // Widths are in pixels of a picture 1080 high. Where the view is 10.8 metres high a pixel
        // is 0.01 metres, so a width of 2 reaches 0.01 to each side. Each end has its own
        // distance, which keeps the width even on the screen.
        float metresOfPixel = camera.HeightAt(std::abs(glm::dot(place - eye.Position(), eye.Forward()))) / 1080;
        return glm::normalize(side) * (metresOfPixel * stroke.width / 2);
    };
    for (glm::vec3 corner : {stroke.from - reach(stroke.from), stroke.from + reach(stroke.from),
                             stroke.to + reach(stroke.to), stroke.to - reach(stroke.to)}) {
        m_vertices.push_back({corner, {0, 0}, stroke.color});
    }
}

void Markers::AddQuad(const Ball& ball, const Camera& camera) {
    const Transform& eye = camera.GetTransform();
    for (glm::vec2 corner : {glm::vec2(-1, -1), {-1, 1}, {1, 1}, {1, -1}}) {
        m_vertices.push_back(
            {ball.center + (eye.Right() * corner.x + eye.Up() * corner.y) * ball.radius, corner, ball.color});
    }
}

void Markers::Draw(const Camera& camera) {
    m_vertices.clear();
    for (const Stroke& stroke : m_strokes) {
        AddQuad(stroke, camera);
    }
    for (const Ball& ball : m_balls) {
        AddQuad(ball, camera);
    }
    if (m_vertices.empty()) {
        return;
    }
    if (!m_material) {
        m_material = std::make_shared<Material>(Assets::Get<Shader>("marker"));
    }
    // Four vertices make one quad, in the order in which AddQuad adds them. They are in world
    // space already, hence the identity matrix below.
    m_quads.Reserve(m_vertices.size() / 4);
    m_quads.Write(0, m_vertices);
    Graphics::Draw(m_quads, 0, m_vertices.size() / 4, *m_material, nullptr, glm::mat4(1));
}

}  // namespace engine
