/*
 * Draws the scene mirrored in a plane and hands the picture to shaders while a camera draws.
 * Render runs before each camera and does the work in order: Aim sets up the mirrored camera,
 * DrawMirror fills a borrowed texture, and Blurred softens it if wanted. The global values are set
 * last, and Clear withdraws them after the camera has drawn. The static instance ensures that
 * enabling one reflection disables the one before it.
 */
#include "features/race_view/rendering/realtime_reflection.h"

#include <glm/gtc/matrix_access.hpp>

#include "engine/view/graphics.h"
#include "engine/view/shadows.h"
#include "features/race_view/rendering/camera_settings.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/rendering/shader_utils.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(RealtimeReflection)

namespace {

const ValueId kTexture = "_RealtimeReflectionTex";
const ValueId kDisabledOffset = "_RealtimeRenderDisabledOffset";
const ValueId kBlurBias = "_RealtimeRoughnessBlurBias";
const ValueId kIsRendering = "_ReflectionRenderingOverride";
const ValueId kPlane = "_RealtimeReflectionPlane";

// The values are passed to Blit as pass numbers, so their order must match the passes of the blur
// shader.
enum BlurPass { kDownsample, kAcross, kUpwards };

/// Returns the projection with another near plane, which is given in the space of the camera.
glm::mat4 Oblique(const glm::mat4& projection, glm::vec4 plane) {
    // This is the corner of the far plane that lies furthest towards the side the new plane faces,
    // brought back into camera space.
    glm::vec4 corner = glm::inverse(projection) * glm::vec4(glm::sign(plane.x), glm::sign(plane.y), 1, 1);
    // Only the depth row changes, so the picture keeps its shape. Points on the plane get depth
    // -w, which is the near limit, and the factor keeps the corner at w, the far limit.
    return glm::row(projection, 2, plane * (2 / glm::dot(plane, corner)) - glm::row(projection, 3));
}

}  // namespace

float RealtimeReflection::ResolutionScale(Resolution resolution, int qualityLevel) {
    // Below the high level, each resolution uses the next entry: High gives 0.75 there and 0.5
    // below. Low has no smaller step, which is why 0.25 stands twice.
    constexpr std::array kScales{1.f, 0.75f, 0.5f, 0.25f, 0.25f};
    auto index = static_cast<size_t>(resolution);
    return index > static_cast<size_t>(Resolution::Low) ? 1 : kScales[index + (qualityLevel < ShaderLods::HighLod)];
}

glm::mat4 RealtimeReflection::ReflectionMatrix(glm::vec3 point, glm::vec3 normal) {
    // Each point moves along the normal by twice its distance from the plane. With a plane at
    // height 1 facing up, height 3 becomes 3 - 2 * (3 - 1) = -1. The normal must have length 1.
    return glm::mat4(1) - 2.f * glm::outerProduct(glm::vec4(normal, 0), glm::vec4(normal, -glm::dot(normal, point)));
}

void RealtimeReflection::OnEnabled() {
    // OnDisabled empties s_instance only if it still names the component being disabled, so the
    // old one cannot remove the new one.
    if (s_instance && s_instance != this) {
        s_instance->SetEnabled(false);
    }
    s_instance = this;
    Camera::BeforeDrawing().Add(this, &RealtimeReflection::Render);
    Camera::AfterDrawing().Add(this, &RealtimeReflection::Clear);
}

void RealtimeReflection::OnFirstFrame() {
    if (Graphics::QualityLevel() < ShaderLods::MidLod) {
        SetEnabled(false);
    }
    // Full size is never kept: from the first frame on, the largest share is 0.75.
    if (m_resolution == Resolution::Full) {
        m_resolution = Resolution::High;
    }
}

void RealtimeReflection::OnDisabled() {
    if (s_instance == this) {
        s_instance = nullptr;
    }
    Camera::BeforeDrawing().Remove(this);
    Camera::AfterDrawing().Remove(this);
    if (Ref<Camera> camera = std::exchange(m_reflectionCamera, nullptr)) {
        camera->Owner().Destroy();
    }
    // Clear does not touch the blur bias, so it is reset here.
    Graphics::SetGlobal(kBlurBias, 0.f);
    Clear();
}

void RealtimeReflection::Clear() {
    // Letting go of the picture also frees a borrowed texture for its next user.
    Graphics::SetGlobal(kTexture, std::shared_ptr<Texture>());
    Graphics::SetGlobal(kDisabledOffset, 1.f);
}

void RealtimeReflection::Render(Ref<Camera> camera) {
    Ref<CameraSettings> settings = camera->Owner().Find<CameraSettings>();
    // The mirrored camera has no CameraSettings on its object, so this also keeps a reflection
    // from being drawn within the reflection.
    if (camera->isFlat || Graphics::QualityLevel() < ShaderLods::MidLod || !settings ||
        !settings->m_enableRealtimeReflections) {
        return;
    }
    glm::vec3 point = GetTransform().Position() + glm::vec3(0, m_offsetY, 0);
    glm::vec3 normal = GetTransform().Up();
    // A camera almost in the plane sees the mirror edge-on, so there is nothing to show.
    if (std::abs(glm::dot(normal, camera->GetTransform().Position() - point)) < 0.001f) {
        return;
    }
    Aim(*camera, point, normal);
    glm::vec2 size = glm::vec2(camera->PixelSize()) * ResolutionScale(m_resolution, Graphics::QualityLevel());
    // Blurred divides the size by 4, so at least 4 pixels are needed for a quarter of at least 1.
    std::shared_ptr<RenderTexture> picture = DrawMirror(glm::max(glm::ivec2(size), 4));
    bool blurs = CanBlur();
    if (blurs) {
        picture = Blurred(picture);
    }
    // Only a texture of its own gets smaller copies: a borrowed one would pass them on to its next user.
    if (m_useMipMaps && m_trilinearFilter) {
        m_withSmallerCopies->Resize(picture->Size());
        m_withSmallerCopies->SetFilter(TextureFilter::Trilinear);
        Graphics::Blit(picture, m_withSmallerCopies);
        picture = m_withSmallerCopies;
    }
    Graphics::SetGlobal(kBlurBias, blurs ? -2.f : 0.f);
    Graphics::SetGlobal(kTexture, picture);
    // A point p lies on the plane when dot(xyz, p) + w is 0.
    Graphics::SetGlobal(kPlane, glm::vec4(normal, -glm::dot(normal, point)));
    Graphics::SetGlobal(kDisabledOffset, 0.f);
}

void RealtimeReflection::Aim(const Camera& camera, glm::vec3 point, glm::vec3 normal) {
    if (!m_reflectionCamera) {
        m_reflectionCamera = SceneObject::Create("RealtimeReflectionCamera", &Owner()).AddComponent<Camera>();
        m_reflectionCamera->SetEnabled(false);
    }
    Camera& mirrored = *m_reflectionCamera;
    mirrored.CopyFrom(camera);
    mirrored.clear = Camera::Clear::Color;
    mirrored.background = m_clearColor;
    // A layer that the camera itself does not show stays out of its reflection too.
    mirrored.layers = m_reflectionMask & camera.layers;

    glm::mat4 reflection = ReflectionMatrix(point, normal);
    // The world is mirrored first and then seen from the real camera. The view is set directly
    // because no position and rotation can express a mirroring.
    glm::mat4 view = camera.View() * reflection;
    mirrored.SetView(view);
    mirrored.GetTransform().SetPosition(reflection * glm::vec4(camera.GetTransform().Position(), 1));
    mirrored.GetTransform().SetAngles(camera.GetTransform().Angles() * glm::vec3(-1, 1, 1));

    // The cut is made in the mirrored camera's space. An offset of -1 puts it one unit below the
    // mirror, so things that dip slightly under the surface are kept.
    glm::vec3 clipPoint = view * glm::vec4(point + normal * m_clipPlaneOffset, 1);
    glm::vec3 clipNormal = DirectionOf(view * glm::vec4(normal, 0));
    mirrored.SetProjection(Oblique(camera.Projection(), {clipNormal, -glm::dot(clipPoint, clipNormal)}));
}

std::shared_ptr<RenderTexture> RealtimeReflection::DrawMirror(glm::ivec2 size) {
    std::shared_ptr<RenderTexture> picture = Graphics::BorrowTarget(size, TargetKind::ColorsAndDepth);
    bool showedShadows = Shadows::AreShown();
    Shadows::Show(false);
    // Mirroring reverses the winding of triangles, so front and back faces trade places until this
    // is switched off again.
    Graphics::SetMirrored(true);
    Graphics::SetGlobal(kIsRendering, 1.f);
    m_reflectionCamera->SetTarget(picture);
    m_reflectionCamera->Draw();
    m_reflectionCamera->SetTarget(nullptr);
    Graphics::SetGlobal(kIsRendering, 0.f);
    Graphics::SetMirrored(false);
    Shadows::Show(showedShadows);
    return picture;
}

bool RealtimeReflection::CanBlur() {
    // If the material cannot be made, blurring stays off and is not tried again.
    m_blurReflection = m_blurReflection && ShaderUtils::MakeMaterialOnce(m_blurMaterial, "Hidden/PostEffectBlur");
    return m_blurReflection;
}

std::shared_ptr<RenderTexture> RealtimeReflection::Blurred(std::shared_ptr<RenderTexture> picture) {
    auto pass = [&](BlurPass number, glm::ivec2 size) {
        std::shared_ptr<RenderTexture> next = Graphics::BorrowTarget(size);
        Graphics::Blit(picture, next, m_blurMaterial.get(), number);
        picture = next;
    };
    // The size is taken now, because each pass replaces picture with its own result.
    glm::ivec2 quarter = picture->Size() / 4;
    // Without the step at half size, one pass has to shrink the picture to a quarter, so its
    // samples lie twice as far apart.
    m_blurMaterial->Set("_TapOffset", m_downsampleOffset * (m_intermediateDownsample ? 1.f : 2.f));
    if (m_intermediateDownsample) {
        pass(kDownsample, picture->Size() / 2);
    }
    pass(kDownsample, quarter);
    for (int i = 1; i <= m_blurIterations; ++i) {
        // The offset grows to its full value: two iterations with 1.5 use 0.75 and then 1.5. With
        // no iterations the loop is skipped, so there is no division by zero.
        m_blurMaterial->Set("_BlurOffset", static_cast<float>(i) / static_cast<float>(m_blurIterations) * m_blurOffset);
        pass(kAcross, quarter);
        pass(kUpwards, quarter);
    }
    return picture;
}

}  // namespace gridlane
