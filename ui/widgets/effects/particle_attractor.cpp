/*
 * Changes the velocities of an emitter's particles in each late frame, so that they end up at the
 * attractor. The pull grows with the time since the component was enabled, and that same age
 * decides when the effect is destroyed. Without an attractor nothing happens.
 */
#include "ui/widgets/effects/particle_attractor.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

DESCRIBED(ParticleAttractor)

void ParticleAttractor::SetAttractorPosition(glm::vec3 position) {
    if (m_attractorTransform) {
        m_attractorTransform->SetPosition(position);
    }
}

void ParticleAttractor::SetAttractorPositionFunc(std::function<glm::vec3()> position) {
    m_posFunc = std::move(position);
    if (m_posFunc) {
        SetAttractorPosition(m_posFunc());
    }
}

void ParticleAttractor::OnEnabled() {
    m_startTime = Clock::GameTime();
}

void ParticleAttractor::OnLateFrame() {
    if (!m_attractorTransform) {
        return;
    }
    if (m_posFunc) {
        SetAttractorPosition(m_posFunc());
    }
    auto age = static_cast<float>(Clock::GameTime() - m_startTime);
    // With a delay of 1 and a ramp of 1, the strength is 0.5 at an age of 1.5 s. The lower bound
    // avoids a division by zero.
    Pull(std::clamp((age - m_delay) / std::max(m_rampUpTime, 1e-6f), 0.f, 1.f));
    if (Ref<SceneObject> effect = m_attractorTransform->Owner().Parent(); effect && age >= m_deathDuration) {
        effect->Destroy();
    }
}

void ParticleAttractor::Pull(float strength) const {
    ParticleEmitter& emitter = *Owner().Find<ParticleEmitter>();
    glm::vec3 target = m_attractorTransform->Position();
    // The target must be in the same space as the particles' positions.
    target = emitter.IsInWorld() ? target : GetTransform().PointToLocal(target);
    for (Particle& particle : emitter.Particles()) {
        glm::vec3 way = target - particle.position;
        float distance = glm::length(way);
        glm::vec3 direction = distance > 1e-5f ? way / distance : glm::vec3(0);
        // At strength 0 the velocity stays as it is, so the particles fly freely during the delay.
        particle.velocity =
            strength * m_attractorForce * direction + (1 - strength * m_attractorDamping) * particle.velocity;
        if (distance < m_minDist) {
            particle.velocity *= 0.1f;
        } else if (float step = glm::length(particle.velocity) * Clock::FrameTime(); step > distance) {
            // If the distance is 2 and the step would be 5, the velocity is multiplied by 0.4 and
            // the step ends at the target.
            particle.velocity *= distance / step;  // in long frames it would jump back and forth
        }
    }
}

}  // namespace gridlane
