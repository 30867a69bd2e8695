#include "features/race_view/rendering/camera_settings.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/format.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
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

void CameraSettings::OnEnabled() {
    Camera::BeforeSearch().Add(this, &CameraSettings::BeforeCamera);
    Camera::AfterDrawing().Add(this, &CameraSettings::AfterCamera);
}

void CameraSettings::OnFrame() {
    if (!m_enablePostEffects || !m_thisCamera->IsEnabled()) {
        DisablePostEffects();
    }
}

void CameraSettings::OnDisabled() {
    Camera::BeforeSearch().Remove(this);
    Camera::AfterDrawing().Remove(this);
    for (Ref<Camera>* camera : {&m_depthCam, &m_particlesCam}) {
        if (Ref<Camera> auxiliary = std::exchange(*camera, nullptr)) {
            auxiliary->Owner().Destroy();
        }
    }
    DisablePostEffects();
}

void CameraSettings::SetPostEffectsActive(bool active) {
    if (m_postEffectsScript) {
        m_postEffectsScript->Active = active;
    }
}

void CameraSettings::RenderDebugPanel() {
    ImmediateGui::Toggle("Enable Post Effects", m_enablePostEffects);
    ImmediateGui::Toggle("Enable Bloom Support", m_enableBloomSupport);
    ImmediateGui::Text(Format("Bloom Enabled In Track: {0}", Bloom::s_settings.enabledInTrack));
}

void CameraSettings::BeforeCamera(Ref<Camera> camera) {
    if (camera == m_thisCamera) {
        BeginScene();
    } else if (camera == m_postEffectsCam && m_mainRenderTexture) {
        ShowScene();
    }
}

void CameraSettings::AfterCamera(Ref<Camera> camera) {
    if (camera == m_thisCamera) {
        EndScene();
    }
}

void CameraSettings::BeginScene() {
    m_originalCullingMask = m_thisCamera->layers;
    m_originalTarget = m_thisCamera->Target();
    bool hasDepth = m_enableDepth && RenderDepth();
    if (m_enablePostEffects) {
        SetUpPostEffects();
    }
    if (m_mainRenderTexture && hasDepth && m_enableOffScreenParticles && RenderParticles()) {
        m_thisCamera->layers &= ~m_particlesLayerMask;
    }
}

void CameraSettings::EndScene() {
    m_thisCamera->layers = m_originalCullingMask;
    if (std::shared_ptr<RenderTexture> particles = std::exchange(m_lowResParticles, nullptr)) {
        Graphics::Blit(particles, m_thisCamera->Target(), m_offScreenParticleMaterial.get());
        Withdraw(kLowResParticles);
    }
    Graphics::EnableKeyword("DEPTH_RENDERED", false);
    Withdraw(kDepthTexture);
    m_bloomEnabled = false;
    if (m_mainRenderTexture && m_enableBloomSupport && Bloom::s_settings.enabledInTrack) {
        m_bloomEnabled = m_enableBloomSupport = m_bloom.Run(m_mainRenderTexture);
    }
    m_thisCamera->SetTarget(std::exchange(m_originalTarget, nullptr));
    Graphics::EnableKeyword("MAIN_RENDER_TEXTURE", false);
}

Camera& CameraSettings::Auxiliary(Ref<Camera>& camera, const char* name) {
    if (!camera) {
        camera = SceneObject::Create(name, &Owner()).AddComponent<Camera>();
        camera->SetEnabled(false);
    }
    camera->CopyFrom(*m_thisCamera);
    camera->SetProjection(m_thisCamera->Projection());
    camera->clear = Camera::Clear::Color;
    camera->background = Color(0, 0, 0, 0);
    return *camera;
}

std::shared_ptr<RenderTexture> CameraSettings::BorrowScaled(float scale, TargetKind kind) const {
    glm::vec2 whole = m_originalTarget ? m_originalTarget->Size() : Window::ScreenSize();
    return Graphics::BorrowTarget(glm::max(glm::ivec2(whole * scale), 1), kind);
}

bool CameraSettings::RenderDepth() {
    if (!ShaderUtils::MakeMaterialOnce(m_depthMaterial, "Hidden/DepthTextureReplacement")) {
        return false;
    }
    Camera& camera = Auxiliary(m_depthCam, "DepthCamera");
    camera.layers = m_depthLayerMask;
    camera.SetTarget(BorrowScaled(ShaderLods::DepthResolutionScaleFloat(), TargetKind::Depth));
    camera.DrawShapes(*m_depthMaterial);
    Graphics::SetGlobal(kDepthTexture, camera.Target());
    camera.SetTarget(nullptr);
    Graphics::EnableKeyword("DEPTH_RENDERED");
    return true;
}

bool CameraSettings::RenderParticles() {
    float scale = ShaderLods::ParticleResolutionScaleFloat();
    if (scale == 1 || !ShaderUtils::MakeMaterialOnce(m_offScreenParticleMaterial, "Hidden/OffScreenParticlesBlend")) {
        return false;
    }
    m_lowResParticles = BorrowScaled(scale, TargetKind::Colors);
    Camera& camera = Auxiliary(m_particlesCam, "OffScreenParticlesCamera");
    camera.layers = m_particlesLayerMask;
    camera.SetTarget(m_lowResParticles);
    camera.Draw();
    camera.SetTarget(nullptr);
    Graphics::SetGlobal(kLowResParticles, m_lowResParticles);
    return true;
}

bool CameraSettings::CreatePostEffectsCamera() {
    if (!ShaderUtils::MakeMaterialOnce(m_mainRenderTextureMaterial, "Hidden/MainRenderTextureToScreen")) {
        Log::Warning("MainRenderTextureToScreen shader does not exist.");
        return false;
    }
    std::shared_ptr<ObjectTemplate> cameraTemplate = Assets::Get<ObjectTemplate>("PostEffectsCamera");
    if (!cameraTemplate) {
        Log::Warning("No post-effects camera template was found.");
        return false;
    }
    m_postEffectsInstance = cameraTemplate->Instantiate(&Owner());
    m_postEffectsScript = m_postEffectsInstance->Find<PostEffectsCameraController>();
    m_postEffectsCam = m_postEffectsInstance->Find<Camera>();
    if (!m_postEffectsCam) {
        Log::Warning("The post-effects camera template has no camera.");
        return false;
    }
    m_postEffectsCam->order = m_thisCamera->order + 1;
    return true;
}

void CameraSettings::SetUpPostEffects() {
    if (!m_postEffectsInstance && !CreatePostEffectsCamera()) {
        m_enablePostEffects = false;
        DisablePostEffects();
        return;
    }
    // On lower levels, edges are smoothed later, when the picture is drawn to the screen.
    bool takesSamples = Graphics::QualityLevel() >= ShaderLods::HighLod;
    m_mainRenderTexture = BorrowScaled(ShaderLods::MainResolutionScaleFloat(),
                                       takesSamples ? TargetKind::SmoothEdges : TargetKind::ColorsAndDepth);
    m_thisCamera->SetTarget(m_mainRenderTexture);
    m_postEffectsCam->SetTarget(m_originalTarget);
    Graphics::SetGlobal(kMainRenderTexture, m_mainRenderTexture);
    Graphics::EnableKeyword("MAIN_RENDER_TEXTURE");
}

void CameraSettings::ShowScene() {
    Material& material = *m_mainRenderTextureMaterial;
    const Bloom::Settings& bloom = Bloom::s_settings;
    material.EnableKeyword("DEBUG_BLOOM", m_bloomEnabled && bloom.debug);
    material.EnableKeyword("SCREEN_BLOOM", m_bloomEnabled && !bloom.debug && bloom.screen);
    material.EnableKeyword("ADDITIVE_BLOOM", m_bloomEnabled && !bloom.debug && !bloom.screen);
    Graphics::Blit(std::exchange(m_mainRenderTexture, nullptr), m_postEffectsCam->Target(), &material,
                   m_bloomEnabled ? 1 : 0);
    Withdraw(kMainRenderTexture);
    Withdraw(ShaderIDs::BloomTex);
}

void CameraSettings::DisablePostEffects() {
    if (Ref<SceneObject> instance = std::exchange(m_postEffectsInstance, nullptr)) {
        instance->SetActive(false);  // otherwise it would draw once more
        instance->Destroy();
    }
    m_postEffectsCam = nullptr;
    m_postEffectsScript = nullptr;
    m_mainRenderTexture = nullptr;
    m_bloomEnabled = false;
}

}  // namespace gridlane
