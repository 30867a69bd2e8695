#pragma once

#include <glm/gtc/quaternion.hpp>
#include <string>

#include "engine/view/particle_emitter.h"

namespace gridlane {

/// Effects that are started again and again. Each of these does nothing without an emitter.
class ParticleSystemUtils {
public:
    struct Effect {
        Ref<SceneObject> object;
        Ref<ParticleEmitter> particles;
    };
    /// An instance of the template, at its parent's place; none, with an error in the log, when there is no such one.
    static Effect Create(const std::string& resourceName, SceneObject* parent);

    /// From its beginning, unless it is playing.
    static void Play(const Ref<ParticleEmitter>& particles);
    static void Play(const Ref<ParticleEmitter>& particles, glm::vec3 localPosition, const glm::quat& localRotation);
    /// One that is playing vanishes at once.
    static void Stop(const Ref<ParticleEmitter>& particles);
    /// While it is playing, no particle is faster along any axis than a limit above 0.
    static void LimitVelocityOverLifeTime(const Ref<ParticleEmitter>& particles, float limit);
};

}  // namespace gridlane
