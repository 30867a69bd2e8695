// Pulls the particles of an effect to a place, for example the cash that flies to the top bar.
#pragma once

#include <functional>

#include "engine/scene/transform.h"
#include "ui/framework/i_particle_attractor.h"

namespace gridlane {

/// Put it beside a ParticleEmitter. At first the particles fly freely, then they are pulled more and more strongly. In
/// the end the whole effect is destroyed, which is the parent of m_attractorTransform.
class ParticleAttractor : public Component, public IParticleAttractor {
    DESCRIBE(ParticleAttractor, Component, m_attractorTransform, m_delay, m_rampUpTime, m_attractorForce,
             m_attractorDamping, m_minDist, m_deathDuration)
public:
    void SetAttractorTransform(const Ref<Transform>& attractor) { m_attractorTransform = attractor; }
    /// In world coordinates.
    void SetAttractorPosition(glm::vec3 position) override;
    /// For a place that moves. The function is called in every frame.
    void SetAttractorPositionFunc(std::function<glm::vec3()> position);

protected:
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    void Pull(float strength) const;

    Ref<Transform> m_attractorTransform;
    float m_delay = 1;  // in seconds, like all times here; counted from when it was enabled
    float m_rampUpTime = 1;
    float m_attractorForce = 100;      // the speed in metres per second that is gained in each frame
    float m_attractorDamping = 0.05f;  // the fraction of the speed that is lost in each frame
    float m_minDist = 1;               // closer than this, a particle keeps only a tenth of its speed
    float m_deathDuration = 7.5f;
    double m_startTime = 0;
    std::function<glm::vec3()> m_posFunc;
};

}  // namespace gridlane
