// Gives a plain camera what a race needs: smooth edges, bloom, rain and snow.
#pragma once

#include <memory>

#include "engine/view/camera.h"
#include "features/race_view/rendering/bloom.h"
#include "features/race_view/rendering/post_effects_camera_controller.h"

namespace gridlane {

/// Belongs to every camera that shows a track (template "RaceCamera"). With post effects, a frame is drawn in these
/// steps:
///   1. If wanted, the depth of the scene and then the particles, at a lower resolution.
///   2. The camera draws the scene into a texture, adds the particles, and computes the bloom.
///   3. A second camera, the next in the order, draws the result where the first one would have drawn, and adds the
///      weather.
/// The resolutions depend on the quality level. On the lowest level there is neither depth nor bloom.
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

    /// All cameras share one weather, so that it goes on when another camera takes over.
    static WeatherEffect CurrentWeather() { return PostEffectsCameraController::CurrentWeather; }
    static void SetCurrentWeather(WeatherEffect weather) { PostEffectsCameraController::CurrentWeather = weather; }

    /// Whether this camera shows the weather. Always false while it has no post effects.
    bool PostEffectsActive() const { return m_postEffectsScript && m_postEffectsScript->Active; }
    void SetPostEffectsActive(bool active);

    /// Draws the controls for a debug page.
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

    // These belong to the frame that is being drawn.
    uint32_t m_originalCullingMask = 0;
    std::shared_ptr<RenderTexture> m_originalTarget;
    std::shared_ptr<RenderTexture> m_lowResParticles;
    std::shared_ptr<RenderTexture> m_mainRenderTexture;
    bool m_bloomEnabled = false;
};

}  // namespace gridlane
