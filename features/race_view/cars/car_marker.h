// How a car looks during a race: its paint and lights, its shadow, and the marks and dust that it leaves.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/assets/object_template.h"
#include "engine/view/particle_emitter.h"
#include "engine/view/renderer.h"
#include "features/race_view/lighting/spotlight_manager.h"

namespace gridlane {

/// On the root of each car's template. The car has its own copies of all its materials.
class CarMarker : public Component {
    DESCRIBE(CarMarker, Component, m_skidTrailPositions, m_particlePosition, m_midpointDummy, m_brakeLights,
             m_headlights, m_headlightGroundGlow, m_shadowBlob, m_shadowBlobDelta)
public:
    static constexpr float k_minimumFade = 0.4f;  // the opacity that is left

    float m_fade = 0;  // from 0, solid, to 1

    /// What name tags follow.
    glm::vec3 Position() const { return (m_midpointDummy ? *m_midpointDummy : GetTransform()).Position(); }

    /// Of the parts that are called "Shell".
    void Tint(const Color& colour) const;
    /// On the parts that are called "CarImage"; false without any.
    bool SetCarImage(const std::shared_ptr<Texture>& texture) const;
    void ReplaceShader(const std::shared_ptr<Shader>& shader) const;
    void SetBlendProbes(bool on) const;
    void SetSpotlightsEnabled(bool on, const Ref<SpotlightManager>& manager) const;
    void EnableBrakeLights(bool on) const;
    void EnableHeadlights(bool on) const;
    void UpdateWheelSpin(float distanceTravelled) const;

    void SetSurfaceType(SurfaceType surface);
    /// Those of the surface; all others stop.
    void StartWheelParticles() const;
    void StopWheelParticles() const;

    bool IsSkidding() const { return !m_skidTrails.empty(); }
    void StartSkid();
    /// The marks stay on the road.
    void StopSkid() { m_skidTrails.clear(); }

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ShareTyreMaterial();
    void LoadEffects();
    void ShowFade();
    void UpdateSkidPosition();

    std::vector<Ref<Transform>> m_skidTrailPositions;
    OptionalRef<Transform> m_particlePosition;
    OptionalRef<Transform> m_midpointDummy;
    OptionalRef<SceneObject> m_brakeLights;
    OptionalRef<SceneObject> m_headlights;
    OptionalRef<SceneObject> m_headlightGroundGlow;
    OptionalRef<Transform> m_shadowBlob;
    float m_shadowBlobDelta = 1;  // by which it rises as the car fades

    std::vector<Ref<MeshRenderer>> m_meshRenderers;
    std::shared_ptr<Material> m_tyreSharedMaterial;
    glm::vec3 m_shadowBlobOffset{0};
    float m_shownFade = -1;
    SurfaceType m_surfaceType = SurfaceType::AsphaltDry;
    std::map<SurfaceType, Ref<ParticleEmitter>> m_particles;  // the topmost of each effect
    std::shared_ptr<ObjectTemplate> m_skidTrailPrefab;
    std::vector<Ref<Transform>> m_skidTrails;  // one for each position, while they are laid
};

}  // namespace gridlane
