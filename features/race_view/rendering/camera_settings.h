// Gives a plain camera what a race needs: smooth edges, bloom, rain and snow.
#pragma once

#include <memory>

#include "engine/view/draws_camera.h"
#include "features/race_view/rendering/bloom.h"
#include "features/race_view/rendering/post_effects_camera_controller.h"
#include "features/race_view/rendering/weather_effect.h"

namespace gridlane {

/// Belongs to every camera that shows a track (template "RaceCamera"). A frame is drawn in these steps:
///   1. If wanted, the depth of the scene and then the particles, at a lower resolution.
///   2. The camera draws the scene into a texture, and the particles are added.
///   3. The result is drawn with its bloom where the camera would have drawn, and a second camera adds the weather.
/// The resolutions depend on the quality level. On the lowest level there is neither depth nor bloom. Without post
/// effects, the camera draws as any other.
class CameraSettings : public Component, public IDrawsCamera {
    DESCRIBE(CameraSettings, Component, m_enableDepth, m_depthLayerMask, m_enablePostEffects, m_enableBloomSupport,
             m_enableOffScreenParticles, m_particlesLayerMask, m_enableRealtimeReflections)
public:
    bool m_enableDepth = true;
    uint32_t m_depthLayerMask = 0;
    bool m_enablePostEffects = false;
    bool m_enableBloomSupport = false;
    bool m_enableOffScreenParticles = false;
    uint32_t m_particlesLayerMask = 0;
    bool m_enableRealtimeReflections = false;

    /// It belongs to the track, so that it goes on when another camera takes over.
    static WeatherEffect CurrentWeather();
    static void SetCurrentWeather(WeatherEffect weather);

    /// Whether this camera shows the weather. Always false while it has no post effects.
    bool PostEffectsActive() const { return m_postEffectsScript && m_postEffectsScript->Active; }
    void SetPostEffectsActive(bool active);

    void DrawCamera() override;
    /// Draws the controls for a debug page.
    void RenderDebugPanel();

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    bool DrawDepth();
    std::shared_ptr<RenderTexture> DrawParticles();
    bool CreatePostEffectsCamera();
    std::shared_ptr<RenderTexture> BorrowForScene() const;
    void ShowScene(const std::shared_ptr<RenderTexture>& scene, const std::shared_ptr<RenderTexture>& target);
    void DisablePostEffects();
    /// Returns a camera that has the same settings as this one, but draws only when it is told to.
    Camera& Auxiliary(Ref<Camera>& camera, const char* name);
    std::shared_ptr<RenderTexture> BorrowScaled(float scale, TargetKind kind) const;

    Ref<Camera> m_thisCamera;
    Ref<Camera> m_depthCam;
    Ref<Camera> m_particlesCam;
    Ref<SceneObject> m_postEffectsInstance;
    Ref<Camera> m_postEffectsCam;
    Ref<PostEffectsCameraController> m_postEffectsScript;
    std::shared_ptr<Material> m_depthMaterial;
    std::shared_ptr<Material> m_offScreenParticleMaterial;
    std::shared_ptr<Material> m_mainRenderTextureMaterial;
    Bloom m_bloom;
};

}  // namespace gridlane
