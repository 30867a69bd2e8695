/*
 * Draws one camera's frame in passes: depth, low-resolution particles, the scene into a borrowed
 * texture, bloom, and last the weather camera. DrawCamera runs the helpers in a fixed order,
 * because each pass leaves its result in global shader values that later passes read and that are
 * withdrawn afterwards. The enable flags are shared by all of this. A failed setup of the post
 * effects, or a failed bloom, clears its flag, so that later frames do without it instead of
 * trying again.
 */
#include "features/race_view/rendering/camera_settings.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/format.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/graphics.h"
#include "features/race_view/lighting/track_render_settings.h"
#include "features/race_view/rendering/shader_ids.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/rendering/shader_utils.h"

namespace gridlane {

DESCRIBED(CameraSettings)

namespace {

const ValueId kDepthTexture = "_CameraDepthTexture";
const ValueId kLowResParticles = "_LowResParticlesTex";
const ValueId kMainRenderTexture = "_MainRenderTexture";

/// A borrowed texture can be used again only when no shader refers to it.
void Withdraw(ValueId texture) {
    Graphics::SetGlobal(texture, std::shared_ptr<Texture>());
}

}  // namespace

void CameraSettings::OnCreated() {
    m_thisCamera = Owner().Find<Camera>();
    if (Graphics::QualityLevel() <= ShaderLods::LowLod) {
        m_enableDepth = m_enablePostEffects = m_enableBloomSupport = m_enableOffScreenParticles = false;
    }
}

void CameraSettings::OnFrame() {
    // The weather objects live only while they are needed. DrawCamera makes them again on the next
    // frame that wants post effects.
    if (!m_enablePostEffects || !m_thisCamera->IsEnabled()) {
        DisablePostEffects();
    }
}

void CameraSettings::OnDisabled() {
    // The members are emptied as the objects are destroyed, so Auxiliary makes new cameras if this
    // component draws again.
    for (Ref<Camera>* camera : {&m_depthCam, &m_particlesCam}) {
        if (Ref<Camera> auxiliary = std::exchange(*camera, nullptr)) {
            auxiliary->Owner().Destroy();
        }
    }
    DisablePostEffects();
}

WeatherEffect CameraSettings::CurrentWeather() {
    Ref<TrackRenderSettings> mood = TrackRenderSettings::Instance();
    return mood ? mood->m_weather : WeatherEffect::None;
}

void CameraSettings::SetCurrentWeather(WeatherEffect weather) {
    // Without track settings, the new weather is dropped, and CurrentWeather goes on returning
    // None.
    if (Ref<TrackRenderSettings> mood = TrackRenderSettings::Instance()) {
        mood->m_weather = weather;
    }
}

void CameraSettings::SetPostEffectsActive(bool active) {
    if (m_postEffectsScript) {
        m_postEffectsScript->Active = active;
    }
}

void CameraSettings::RenderDebugPanel() {
    Ref<TrackRenderSettings> mood = TrackRenderSettings::Instance();
    ImmediateGui::Toggle("Enable Post Effects", m_enablePostEffects);
    ImmediateGui::Toggle("Enable Bloom Support", m_enableBloomSupport);
    ImmediateGui::Text(Format("Bloom Enabled In Track: {0}", mood && mood->m_enableBloom));
}

void CameraSettings::DrawCamera() {
    Camera& camera = *m_thisCamera;
    // The layers and the target are changed for this one draw and put back below. ShowScene also
    // needs the old target, because the finished picture goes there.
    const uint32_t layers = camera.layers;
    const std::shared_ptr<RenderTexture> target = camera.Target();
    // Depth comes first, so that the particles and the scene are both drawn while its texture is
    // set.
    const bool hasDepth = m_enableDepth && DrawDepth();
    std::shared_ptr<RenderTexture> particles;
    std::shared_ptr<RenderTexture> scene;
    // The camera is created only when it is missing. If that fails, scene stays null and the
    // camera draws straight to its own target.
    if (m_enablePostEffects && (m_postEffectsCam || CreatePostEffectsCamera())) {
        particles = hasDepth && m_enableOffScreenParticles ? DrawParticles() : nullptr;
        scene = BorrowForScene();
        camera.SetTarget(scene);
    }
    if (particles) {
        // These particles already have a picture of their own and would otherwise appear twice.
        // When DrawParticles returns null, their layers stay in and the scene draws them itself.
        camera.layers &= ~m_particlesLayerMask;
    }
    camera.Draw();
    camera.layers = layers;
    camera.SetTarget(target);
    if (particles) {
        // A particle picture exists only in the branch that also borrows the scene, so scene is
        // not null here. The blend runs before the depth texture is withdrawn.
        Graphics::Blit(particles, scene, m_offScreenParticleMaterial.get());
        Withdraw(kLowResParticles);
    }
    Graphics::EnableKeyword("DEPTH_RENDERED", false);
    Withdraw(kDepthTexture);
    if (scene) {
        Graphics::EnableKeyword("MAIN_RENDER_TEXTURE", false);
        ShowScene(scene, target);
    }
}

// The camera is made once, but its settings are copied on each call, so it follows every move and
// zoom. Callers choose the layers and the target afterwards.
Camera& CameraSettings::Auxiliary(Ref<Camera>& camera, const char* name) {
    if (!camera) {
        camera = SceneObject::Create(name, &Owner()).AddComponent<Camera>();
        camera->SetEnabled(false);
    }
    camera->CopyFrom(*m_thisCamera);
    camera->SetProjection(m_thisCamera->Projection());
    camera->clear = Camera::Clear::Color;
    // Zero alpha marks the pixels on which nothing was drawn.
    camera->background = Color(0, 0, 0, 0);
    return *camera;
}

std::shared_ptr<RenderTexture> CameraSettings::BorrowScaled(float scale, TargetKind kind) const {
    // At scale 0.5, a view of 1920 by 1080 gives 960 by 540. The lower limit matters for tiny
    // views: 3 pixels at 0.25 would be cut down to 0.
    return Graphics::BorrowTarget(glm::max(glm::ivec2(glm::vec2(m_thisCamera->PixelSize()) * scale), 1), kind);
}

bool CameraSettings::DrawDepth() {
    if (!ShaderUtils::MakeMaterialOnce(m_depthMaterial, "Hidden/DepthTextureReplacement")) {
        // Without depth, DrawCamera does not draw the particles separately either.
        return false;
    }
    Camera& camera = Auxiliary(m_depthCam, "DepthCamera");
    camera.layers = m_depthLayerMask;
    camera.SetTarget(BorrowScaled(ShaderLods::DepthResolutionScaleFloat(), TargetKind::Depth));
    camera.DrawShapes(*m_depthMaterial);
    // The camera holds the only reference to the texture until this line, so it must be set
    // globally before the camera lets go of it.
    Graphics::SetGlobal(kDepthTexture, camera.Target());
    camera.SetTarget(nullptr);
    Graphics::EnableKeyword("DEPTH_RENDERED");
    return true;
}

std::shared_ptr<RenderTexture> CameraSettings::DrawParticles() {
    float scale = ShaderLods::ParticleResolutionScaleFloat();
    // At full resolution a separate picture would save nothing, so the particles stay in the
    // scene.
    if (scale == 1 || !ShaderUtils::MakeMaterialOnce(m_offScreenParticleMaterial, "Hidden/OffScreenParticlesBlend")) {
        return nullptr;
    }
    std::shared_ptr<RenderTexture> particles = BorrowScaled(scale, TargetKind::Colors);
    Camera& camera = Auxiliary(m_particlesCam, "OffScreenParticlesCamera");
    camera.layers = m_particlesLayerMask;
    camera.SetTarget(particles);
    camera.Draw();
    camera.SetTarget(nullptr);
    Graphics::SetGlobal(kLowResParticles, particles);
    return particles;
}

bool CameraSettings::CreatePostEffectsCamera() {
    std::shared_ptr<ObjectTemplate> cameraTemplate = Assets::Get<ObjectTemplate>("PostEffectsCamera");
    if (!ShaderUtils::MakeMaterialOnce(m_mainRenderTextureMaterial, "Hidden/MainRenderTextureToScreen")) {
        Log::Warning("MainRenderTextureToScreen shader does not exist.");
    } else if (!cameraTemplate) {
        Log::Warning("No post-effects camera template was found.");
    } else {
        m_postEffectsInstance = cameraTemplate->Instantiate(&Owner());
        m_postEffectsScript = m_postEffectsInstance->Find<PostEffectsCameraController>();
        m_postEffectsCam = m_postEffectsInstance->Find<Camera>();
        // Only the camera is required. The script may be absent, and its users check for that.
        if (m_postEffectsCam) {
            m_postEffectsCam->SetEnabled(false);  // it draws only when it is told to
            return true;
        }
        Log::Warning("The post-effects camera template has no camera.");
    }
    // Each failure ends here. Clearing the flag keeps the warning from being repeated every frame,
    // and the call below removes an instance that was made but has no camera.
    m_enablePostEffects = false;
    DisablePostEffects();
    return false;
}

std::shared_ptr<RenderTexture> CameraSettings::BorrowForScene() const {
    // On lower levels, edges are smoothed later, when the picture is drawn to the screen.
    bool takesSamples = Graphics::QualityLevel() >= ShaderLods::HighLod;
    std::shared_ptr<RenderTexture> scene = BorrowScaled(
        ShaderLods::MainResolutionScaleFloat(), takesSamples ? TargetKind::SmoothEdges : TargetKind::ColorsAndDepth);
    Graphics::SetGlobal(kMainRenderTexture, scene);
    Graphics::EnableKeyword("MAIN_RENDER_TEXTURE");
    return scene;
}

void CameraSettings::ShowScene(const std::shared_ptr<RenderTexture>& scene,
                               const std::shared_ptr<RenderTexture>& target) {
    Ref<TrackRenderSettings> mood = TrackRenderSettings::Instance();
    bool blooms = m_enableBloomSupport && mood && mood->m_enableBloom;
    if (blooms) {
        // If Run fails, bloom support is switched off for the following frames too.
        blooms = m_enableBloomSupport = m_bloom.Run(scene, *mood);
    }
    // When blooms is true, mood is not null, so both lines may read it.
    bool isDebugged = blooms && mood->m_debugBloom;
    bool isScreen = blooms && mood->m_bloomMode == TrackRenderSettings::BloomMode::Screen;
    Material& material = *m_mainRenderTextureMaterial;
    // At most one of the three keywords is on. Debugging wins over the bloom mode, and without
    // bloom all three are off.
    material.EnableKeyword("DEBUG_BLOOM", isDebugged);
    material.EnableKeyword("SCREEN_BLOOM", !isDebugged && isScreen);
    material.EnableKeyword("ADDITIVE_BLOOM", blooms && !isDebugged && !isScreen);
    Graphics::Blit(scene, target, &material, blooms ? 1 : 0);
    Withdraw(kMainRenderTexture);
    Withdraw(ShaderIDs::BloomTex);
    // The weather is drawn last and onto the same target, so it lies over the finished picture and
    // gets no bloom.
    m_postEffectsCam->SetTarget(target);
    m_postEffectsCam->Draw();
}

void CameraSettings::DisablePostEffects() {
    // Emptying the members makes a repeated call do nothing, and tells DrawCamera that it has to
    // create the camera anew.
    if (Ref<SceneObject> instance = std::exchange(m_postEffectsInstance, nullptr)) {
        instance->Destroy();
    }
    m_postEffectsCam = nullptr;
    m_postEffectsScript = nullptr;
}

}  // namespace gridlane
