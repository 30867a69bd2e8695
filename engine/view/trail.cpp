/*
 * Draws a band through the last positions of an object, built anew for the camera at each drawing.
 * OnLateFrame keeps the deque of places in order of time, with old ones leaving at the front and
 * new ones joining at the back; WorldBounds and Draw only read it. Disabling the trail empties it,
 * so a later start isn't joined to the old band.
 */
#include "engine/view/trail.h"

#include "engine/assets/assets.h"
#include "engine/program/clock.h"
#include "engine/scene/transform.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"

namespace engine {

DESCRIBED(Trail)

const Material& Trail::DrawnWith() const {
    static const auto* band = new std::shared_ptr<Material>(Assets::Get<Material>("Trail"));
    return material ? *material : **band;
}

int Trail::Queue() const {
    return DrawnWith().Queue();
}

void Trail::OnDisabled() {
    Renderer::OnDisabled();
    Clear();
}

void Trail::OnLateFrame() {
    const Transform& transform = GetTransform();
    Place now{transform.Position(), transform.Up(), Clock::GameTime()};
    // The oldest place is in front, so the loop can stop at the first one that is young enough.
    while (seconds > 0 && !m_places.empty() && now.time - m_places.front().time > seconds) {
        m_places.pop_front();
    }
    // The distance counts from the last place but one, because the back one still follows the
    // object. With a step of 0.1 the back place moves along until it is 0.1 away from its
    // neighbour; then it stays, and a new one takes over.
    if (m_places.size() < 2 || glm::distance(m_places[m_places.size() - 2].position, now.position) >= step) {
        m_places.push_back(now);
    } else if (m_places.back().position != now.position) {
        m_places.back() = now;
    }
}

Bounds Trail::WorldBounds() const {
    Bounds bounds;
    bounds.min = bounds.max = m_places.empty() ? GetTransform().Position() : m_places.front().position;
    for (const Place& place : m_places) {
        bounds.Include(place.position);
    }
    bounds.min -= width;
    bounds.max += width;
    return bounds;
}

void Trail::Draw(const Camera& camera) {
    if (m_places.size() < 2) {
        return;
    }
    glm::vec3 eye = camera.GetTransform().Position();
    auto count = static_cast<float>(m_places.size() - 1);
    m_vertices.clear();
    glm::vec3 edges[2];
    Color32 edgeColor{};
    for (size_t i = 0; i < m_places.size(); ++i) {
        // The direction runs from the place before to the place after, so that neighbouring pieces
        // share an edge without gaps. At both ends the place itself stands in for the missing
        // neighbour.
        glm::vec3 way = m_places[std::min(i + 1, m_places.size() - 1)].position - m_places[i > 0 ? i - 1 : 0].position;
        glm::vec3 side = glm::cross(isFlat ? m_places[i].up : m_places[i].position - eye, way);
        float length = glm::length(side);
        // The cross product is zero when places coincide or the band points straight at the eye.
        // The band then has no width there, instead of a division by zero.
        side *= length > 0 ? width / 2 / length : 0;
        // The share is 0 at the oldest place and 1 at the object: with five places, the second has
        // 1 / 4 = 0.25.
        float share = static_cast<float>(i) / count;
        glm::vec3 nextEdges[2] = {m_places[i].position - side, m_places[i].position + side};
        Color32 nextColor = Mix(endColor, color, share).ToBytes();
        if (i > 0) {
            m_vertices.insert(m_vertices.end(), {{edges[0], {share - 1 / count, 0}, edgeColor},
                                                 {edges[1], {share - 1 / count, 1}, edgeColor},
                                                 {nextEdges[1], {share, 1}, nextColor},
                                                 {nextEdges[0], {share, 0}, nextColor}});
        }
        std::copy_n(nextEdges, 2, edges);
        edgeColor = nextColor;
    }
    m_quads.Reserve(m_vertices.size() / 4);
    m_quads.Write(0, m_vertices);
    Graphics::Draw(m_quads, 0, m_vertices.size() / 4, DrawnWith(), nullptr, glm::mat4(1));
}

}  // namespace engine
