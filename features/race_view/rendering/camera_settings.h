// What turns a plain camera into one of the race: smooth edges, bloom, rain and snow.
#pragma once

#include <memory>

#include "engine/view/camera.h"
#include "features/race_view/rendering/bloom.h"
#include "features/race_view/rendering/post_effects_camera_controller.h"

namespace gridlane {

/// Stands beside every camera that shows a track (the template "RaceCamera"). With post effects a frame goes so:
///   1. the depths of the scene, if wanted, and with them the particles at a lower resolution;
///   2. the camera draws the scene into a texture, the particles are laid over it, and its bloom is worked out;
///   3. a second camera, one later in the order, brings both to where the first one would have drawn, and adds the
///      weather.
/// The quality level decides the resolutions; on the lowest one there are no depths and no bloom.
class CameraSettings : public Component {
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

    /// One weather for all cameras: it goes on when another one takes over.
    static WeatherEffect CurrentWeather() { return PostEffectsCameraController::CurrentWeather; }
    static void SetCurrentWeather(WeatherEffect weather) { PostEffectsCameraController::CurrentWeather = weather; }

    /// Whether this camera shows the weather; never while it has no post effects.
    bool PostEffectsActive() const { return m_postEffectsScript && m_postEffectsScript->Active; }
    void SetPostEffectsActive(bool active);

    /// For a debug page.
    void RenderDebugPanel();

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void BeforeCamera(Ref<Camera> camera);
    void AfterCamera(Ref<Camera> camera);
    void BeginScene();
    void EndScene();

    bool RenderDepth();
    bool RenderParticles();
    bool CreatePostEffectsCamera();
    void SetUpPostEffects();
    void ShowScene();
    void DisablePostEffects();
    /// One that draws only when it is asked to, set up like this one.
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

    // Of the frame that is being drawn.
    uint32_t m_originalCullingMask = 0;
    std::shared_ptr<RenderTexture> m_originalTarget;
    std::shared_ptr<RenderTexture> m_lowResParticles;
    std::shared_ptr<RenderTexture> m_mainRenderTexture;
    bool m_bloomEnabled = false;
};

}  // namespace gridlane
