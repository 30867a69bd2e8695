// The reflection of the scene on a wet road.
#pragma once

#include <memory>

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

/// The mirror is a plane through this object, at a right angle to its up direction. Before a camera with CameraSettings
/// draws, a second one draws the scene as seen from below that plane. While "_RealtimeRenderDisabledOffset" is 0,
/// shaders find the picture as "_RealtimeReflectionTex". Only one reflection works at a time, and none on the lowest
/// quality level.
class RealtimeReflection : public Component {
    DESCRIBE(RealtimeReflection, Component, m_reflectionMask, m_resolution, m_clearColor, m_clipPlaneOffset, m_offsetY,
             m_useMipMaps, m_trilinearFilter, m_blurReflection, m_intermediateDownsample, m_downsampleOffset,
             m_blurIterations, m_blurOffset)
public:
    NAMED_ENUM_IN_CLASS(Resolution, int, Full, High, Medium, Low)

    uint32_t m_reflectionMask = ~0u;  // the layers that appear in the reflection
    Resolution m_resolution = Resolution::High;
    Color m_clearColor{0, 0, 0, 0};
    float m_clipPlaneOffset = -1;  // relative to the plane; anything lower is left out
    float m_offsetY = 0;
    bool m_useMipMaps = false;
    bool m_trilinearFilter = false;
    bool m_blurReflection = false;
    bool m_intermediateDownsample = true;
    float m_downsampleOffset = 1.5f;
    int m_blurIterations = 1;
    float m_blurOffset = 1.5f;

    static Ref<RealtimeReflection> Instance() { return s_instance; }
    /// Objects that turn towards each camera must not do so for the reflection.
    static bool IsReflectionCamera(const Camera& camera) {
        return s_instance && s_instance->m_reflectionCamera == &camera;
    }

    /// The width and height of the reflection, as a share of those of the camera's picture.
    static float ResolutionScale(Resolution resolution, int qualityLevel);
    static glm::mat4 ReflectionMatrix(glm::vec3 point, glm::vec3 normal);

protected:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;

private:
    void Render(Ref<Camera> camera);
    void Clear();
    void Aim(const Camera& camera, glm::vec3 point, glm::vec3 normal);
    std::shared_ptr<RenderTexture> DrawMirror(glm::ivec2 size);
    bool CanBlur();
    std::shared_ptr<RenderTexture> Blurred(std::shared_ptr<RenderTexture> picture);

    static inline Ref<RealtimeReflection> s_instance;
    Ref<Camera> m_reflectionCamera;
    std::shared_ptr<Material> m_blurMaterial;
    std::shared_ptr<RenderTexture> m_withSmallerCopies = std::make_shared<RenderTexture>();
};

}  // namespace gridlane
