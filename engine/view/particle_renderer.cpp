/*
 * Shows particles by building one flat quad for each in world space and handing them all to the
 * graphics card in a single draw call. Bounds, queue and drawing each look up the emitter or
 * material afresh, so a changed material takes effect at once. Both the bounds and the drawing
 * apply the emitter's rule on whether positions are in the world or relative to it, and the two
 * must agree on that.
 */
#include "engine/view/particle_renderer.h"

#include <cmath>
#include <glm/gtx/norm.hpp>

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "engine/view/particle_emitter.h"

namespace engine {

DESCRIBED(ParticleRenderer)

namespace {

const Material& SoftDot() {
    static const auto* material = new std::shared_ptr<Material>(Assets::Get<Material>("Particle"));
    return **material;
}

// Spreads the colours evenly over 0 to 1 and mixes the two around `share`. With three colours,
// 0.75 gives place 1.5, an even mix of the second and third. At 1 both indices are the last one,
// and a single colour is mixed with itself.
Color ColorAt(const std::vector<Color>& colors, float share) {
    if (colors.empty()) {
        return {};
    }
    float place = share * static_cast<float>(colors.size() - 1);
    size_t before = std::min(static_cast<size_t>(place), colors.size() - 1);
    size_t after = std::min(before + 1, colors.size() - 1);
    return Mix(colors[before], colors[after], place - static_cast<float>(before));
}

}  // namespace

Bounds ParticleRenderer::WorldBounds() const {
    Bounds bounds;
    bounds.min = bounds.max = GetTransform().Position();
    auto emitter = Owner().Find<ParticleEmitter>();
    if (!emitter) {
        return bounds;
    }
    // Positions are only the centres of the pictures, so the box later grows on all sides by the
    // largest extent found. Size 0.1 at speed 20 with a stretch of 0.05 gives 1.1.
    float largest = 0;
    glm::mat4 toWorld = emitter->IsInWorld() ? glm::mat4(1) : GetTransform().ToWorld();
    for (const Particle& particle : emitter->Particles()) {
        bounds.Include(toWorld * glm::vec4(particle.position, 1));
        largest = std::max(largest, particle.size + stretch * glm::length(particle.velocity));
    }
    bounds.min -= largest;
    bounds.max += largest;
    return bounds;
}

int ParticleRenderer::Queue() const {
    return (material ? *material : SoftDot()).Queue();
}

void ParticleRenderer::Draw(const Camera& camera) {
    auto emitter = Owner().Find<ParticleEmitter>();
    if (!emitter || emitter->Particles().empty()) {
        return;
    }
    const Transform& place = GetTransform();
    glm::mat4 toWorld = emitter->IsInWorld() ? glm::mat4(1) : place.ToWorld();
    float scale = emitter->IsInWorld() ? 1 : place.Scale().x;
    glm::mat3 toCamera(camera.View());
    // A vector on the left multiplies by the transposed matrix, which for a rotation is its
    // inverse, so this leads from camera space back to the world.
    glm::vec3 right = glm::vec3(1, 0, 0) * toCamera;  // the picture's right side, in world space
    glm::vec3 up = glm::vec3(0, 1, 0) * toCamera;
    m_vertices.clear();
    for (const Particle& particle : emitter->Particles()) {
        // The share of its life that has passed: 1.5 seconds of 2 give 0.75, the place at which
        // both colours and sizes are read.
        float age = particle.age / particle.lifetime;
        Color32 color = ColorAt(colors, age).ToBytes();
        float half = particle.size * scale * (sizes.keys.empty() ? 1 : sizes.At(age)) / 2;
        glm::vec3 center = toWorld * glm::vec4(particle.position, 1);
        float turn = glm::radians(particle.turn);
        glm::vec3 x = (right * std::cos(turn) + up * std::sin(turn)) * half;
        glm::vec3 y = (up * std::cos(turn) - right * std::sin(turn)) * half;
        if (stretch > 0) {  // turn and stretch it along its way, as the camera sees it
            glm::vec3 way = glm::mat3(toWorld) * particle.velocity * stretch;
            glm::vec3 seen = right * glm::dot(way, right) + up * glm::dot(way, up);
            float length = glm::length(seen);
            // A shorter way leaves the picture as it was turned above. This also keeps a particle
            // that flies straight at the camera, whose seen way is zero, out of normalize.
            if (length > half) {
                y = seen / 2.f;
                x = glm::normalize(glm::cross(y, glm::cross(right, up))) * half;
            }
        }
        m_vertices.insert(m_vertices.end(), {{center - x - y, {0, 0}, color},
                                             {center - x + y, {0, 1}, color},
                                             {center + x + y, {1, 1}, color},
                                             {center + x - y, {1, 0}, color}});
    }
    size_t count = m_vertices.size() / 4;
    m_quads.Reserve(count);
    m_quads.Write(0, m_vertices);
    // The corners are already in world space, hence the identity matrix.
    Graphics::Draw(m_quads, 0, count, material ? *material : SoftDot(), nullptr, glm::mat4(1));
}

}  // namespace engine
