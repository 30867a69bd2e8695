#pragma once

#include <glm/gtc/quaternion.hpp>
#include <string>

#include "engine/view/particle_emitter.h"

namespace gridlane {

/// For effects that are started again and again. Each function does nothing when it gets no emitter.
class ParticleSystemUtils {
public:
    struct Effect {
        Ref<SceneObject> object;
        Ref<ParticleEmitter> particles;
    };
    /// Makes an instance of the template at its parent's place. When there is no such template it is empty, and an
    /// error is logged.
    static Effect Create(const std::string& resourceName, SceneObject* parent);

    /// Plays an effect from its beginning, unless it is playing already.
    static void Play(const Ref<ParticleEmitter>& particles);
    static void Play(const Ref<ParticleEmitter>& particles, glm::vec3 localPosition, const glm::quat& localRotation);
    /// Stops an effect; all its particles vanish at once.
    static void Stop(const Ref<ParticleEmitter>& particles);
    /// Clamps the speed of the present particles, along each axis, to `limit`. Does nothing unless the effect is
    /// playing and the limit is above 0.
    static void LimitVelocityOverLifeTime(const Ref<ParticleEmitter>& particles, float limit);
};

}  // namespace gridlane
