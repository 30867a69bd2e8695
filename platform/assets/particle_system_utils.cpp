/*
 * Creates particle effects from prefabs, and starts, stops and slows them. Apart from Create, the
 * functions accept an empty reference and then do nothing, so the result of a failed Create can be
 * passed on unchecked.
 */
#include "platform/assets/particle_system_utils.h"

#include "platform/assets/prefab_utils.h"

namespace gridlane {

ParticleSystemUtils::Effect ParticleSystemUtils::Create(const std::string& resourceName, SceneObject* parent) {
    Ref<SceneObject> object = PrefabUtils::InstantiatePrefab(resourceName, parent);
    return {object, object ? object->Find<ParticleEmitter>() : nullptr};
}

void ParticleSystemUtils::Play(const Ref<ParticleEmitter>& particles) {
    if (particles) {
        Play(particles, particles->GetTransform().LocalPosition(), particles->GetTransform().LocalRotation());
    }
}

void ParticleSystemUtils::Play(const Ref<ParticleEmitter>& particles, glm::vec3 localPosition,
                               const glm::quat& localRotation) {
    if (!particles || particles->IsPlaying()) {
        return;
    }
    // Inactive while it moves, so the effect is never active halfway between two places.
    // Afterwards the object is active, even if it wasn't before.
    particles->Owner().SetActive(false);
    particles->GetTransform().SetLocalPosition(localPosition);
    particles->GetTransform().SetLocalRotation(localRotation);
    particles->Owner().SetActive(true);
    particles->Play();
}

void ParticleSystemUtils::Stop(const Ref<ParticleEmitter>& particles) {
    if (particles && particles->IsPlaying()) {
        particles->Stop();
        particles->Clear();
        particles->SetTime(0);
    }
}

void ParticleSystemUtils::LimitVelocityOverLifeTime(const Ref<ParticleEmitter>& particles, float limit) {
    if (limit > 0 && particles && particles->IsPlaying()) {
        for (Particle& particle : particles->Particles()) {
            // Each axis is limited by itself: with a limit of 5, (8, -9, 3) becomes (5, -5, 3).
            // Only particles that exist now are changed.
            particle.velocity = glm::clamp(particle.velocity, -limit, limit);
        }
    }
}

}  // namespace gridlane
