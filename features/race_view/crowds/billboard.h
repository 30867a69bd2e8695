// Flat pictures that turn towards a camera.
#pragma once

#include <vector>

#include "engine/view/light.h"
#include "engine/view/mesh.h"

namespace gridlane {

class Billboard : public Component {
    DESCRIBE(Billboard, Component, m_up, m_camera, m_viewRotation)
public:
    OptionalRef<Transform> m_up;      // none: the world's
    OptionalRef<Transform> m_camera;  // none: it stands still
    float m_viewRotation = 0;         // degrees

    void SetCamera(SceneObject& cameraObject) { m_camera = cameraObject.GetTransform(); }
    void SetUpTransform(SceneObject& upObject) { m_up = upObject.GetTransform(); }

protected:
    void OnLateFrame() override;
};

/// Keeps its distance from the camera, on the line to its parent: so it keeps its size on the screen.
class BillboardScreen : public Billboard {
    DESCRIBE(BillboardScreen, Billboard, m_fixedCameraDistance)
public:
    float m_fixedCameraDistance = 35;

protected:
    void OnLateFrame() override;
};

/// A glint on a surface: it flares up where light, surface and camera line up.
class BillboardBloom : public Billboard {
    DESCRIBE(BillboardBloom, Billboard, m_lightingType, m_normalTransform, m_mainLight, m_flipNormal, m_dotProductRange,
             m_dotProductFade, m_scaleFactor, m_startColor, m_startScale)
public:
    NAMED_ENUM_IN_CLASS(LightingType, int, None = -1, Diffuse, Specular, Emissive)

    LightingType m_lightingType = LightingType::Specular;
    OptionalRef<Transform> m_normalTransform;  // its forward direction is the surface's normal
    OptionalRef<Light> m_mainLight;
    bool m_flipNormal = false;
    float m_dotProductRange = 0.1f;  // so far from a perfect line it is still at full strength
    float m_dotProductFade = 0.2f;   // and over so much more it fades
    float m_scaleFactor = 0.8f;      // the share of its size that it loses meanwhile
    Color m_startColor;
    glm::vec3 m_startScale{1};

    /// From 0 to 1, for the cosine of the angle by which they miss the line.
    float Strength(float alignment) const;

protected:
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    void Shine(glm::vec3 normal, glm::vec3 view);
    void Apply(const Color& colour, float strength);

    std::shared_ptr<Mesh> m_mesh;  // its own copy
    std::vector<MeshVertex> m_startVertices;
};

/// Gives the BillboardBloom beside it the scene's first light and the track's camera.
class BloomAutoSetup : public Component {
    DESCRIBE(BloomAutoSetup, Component)
protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane
