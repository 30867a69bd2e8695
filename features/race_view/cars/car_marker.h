// How a car looks during a race: its paint and lights, its shadow, and the skid marks and dust that it leaves.
#pragma once

#include "contracts/match/race_types.h"
#include "engine/assets/object_template.h"
#include "engine/view/particle_emitter.h"
#include "engine/view/renderer.h"
#include "features/race_view/lighting/spotlight_manager.h"

namespace gridlane {

/// On the root of each car's template. Each car has its own copies of all its materials.
class CarMarker : public Component {
    DESCRIBE(CarMarker, Component, m_skidTrailPositions, m_particlePosition, m_midpointDummy, m_brakeLights,
             m_headlights, m_headlightGroundGlow, m_shellDepth, m_shadowBlob, m_shadowBlobDelta, m_livery)
public:
    static constexpr float k_minimumFade = 0.4f;  // how opaque a car is that has faded completely

    float m_fade = 0;  // from 0, solid, to 1, faded
    /// A faded car is see-through only where it hides the other one. Call it whenever they have moved.
    void ShowBehind(const CarMarker& other) const;

    /// The point that the car's name tag follows.
    glm::vec3 Position() const { return (m_midpointDummy ? *m_midpointDummy : GetTransform()).Position(); }

    /// Colours all parts with the name "Shell".
    void Tint(const Color& colour) const;
    /// Shows the texture on the parts with the name "CarImage". Returns false when there are none.
    bool SetCarImage(const std::shared_ptr<Texture>& texture) const;
    void ReplaceShader(const std::shared_ptr<Shader>& shader) const;
    void SetBlendProbes(bool on) const;
    void SetSpotlightsEnabled(bool on, const Ref<SpotlightManager>& manager) const;
    void EnableBrakeLights(bool on) const;
    void EnableHeadlights(bool on) const;
    void UpdateWheelSpin(float distanceTravelled) const;
    /// Turns the front wheels to the right, by an angle in radians.
    void Steer(float angle) const;
    /// Keeps the shadow level while the car crosses a bump, and lays it on the water where the car wades. `yaw` is the
    /// angle in degrees by which the car drifts, `waterDepth` is in metres.
    void LayShadow(float yaw, float waterDepth) const;

    void SetSurfaceType(SurfaceType surface);
    /// Starts the dust or spray of the current surface, and stops that of all others.
    void StartWheelParticles() const;
    void StopWheelParticles() const;

    bool IsSkidding() const { return !m_skidTrails.empty(); }
    void StartSkid();
    /// The skid goes on, but leaves only marks.
    void EndTyreSmoke() const;
    /// The marks that are already on the road stay there. Their smoke drifts away.
    void StopSkid();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void PutOnLivery();
    /// Sets a value of all parts whose shader knows it.
    void SetOnParts(ValueId value, const ShaderValue& to) const;
    void ShareTyreMaterial();
    void LoadEffects();
    void ShowFade();
    Ref<MeshRenderer> Shell() const;
    void UpdateSkidPosition();

    std::vector<Ref<Transform>> m_skidTrailPositions;
    OptionalRef<Transform> m_particlePosition;
    OptionalRef<Transform> m_midpointDummy;
    OptionalRef<SceneObject> m_brakeLights;
    OptionalRef<SceneObject> m_headlights;
    OptionalRef<SceneObject> m_headlightGroundGlow;
    OptionalRef<MeshRenderer> m_shellDepth;  // drawn before a faded car, so that one doesn't see into it
    OptionalRef<Transform> m_shadowBlob;
    float m_shadowBlobDelta = 1;  // how far it rises as the car fades
    std::shared_ptr<Texture> m_livery;

    std::vector<Ref<MeshRenderer>> m_meshRenderers;
    std::shared_ptr<Material> m_tyreSharedMaterial;
    glm::vec3 m_shadowBlobOffset{0};
    float m_shownFade = -1;
    SurfaceType m_surfaceType = SurfaceType::AsphaltDry;
    std::map<SurfaceType, Ref<ParticleEmitter>> m_particles;  // only the root emitter of each effect
    std::shared_ptr<ObjectTemplate> m_skidTrailPrefab;
    std::vector<Ref<Transform>> m_skidTrails;  // one for each position, while the car is skidding
};

}  // namespace gridlane
