// Flat pictures that always face a camera.
#pragma once

#include <vector>

#include "engine/view/light.h"
#include "engine/view/mesh.h"

namespace gridlane {

class Billboard : public Component {
    DESCRIBE(Billboard, Component, m_up, m_camera, m_viewRotation)
public:
    OptionalRef<Transform> m_up;      // none means the world's
    OptionalRef<Transform> m_camera;  // none means that it doesn't turn
    float m_viewRotation = 0;         // in degrees

    void SetCamera(SceneObject& cameraObject) { m_camera = cameraObject.GetTransform(); }
    void SetUpTransform(SceneObject& upObject) { m_up = upObject.GetTransform(); }

protected:
    void OnLateFrame() override;
};

/// Stays at a fixed distance from the camera, on the line to its parent, and so keeps its size on the screen.
class BillboardScreen : public Billboard {
    DESCRIBE(BillboardScreen, Billboard, m_fixedCameraDistance)
public:
    float m_fixedCameraDistance = 35;

protected:
    void OnLateFrame() override;
};

/// A reflection that flashes on a surface when the light, the surface and the camera are in the right position.
class BillboardBloom : public Billboard {
    DESCRIBE(BillboardBloom, Billboard, m_lightingType, m_normalTransform, m_mainLight, m_flipNormal, m_dotProductRange,
             m_dotProductFade, m_scaleFactor, m_startColor, m_startScale)
public:
    NAMED_ENUM_IN_CLASS(LightingType, int, None = -1, Diffuse, Specular, Emissive)

    LightingType m_lightingType = LightingType::Specular;
    OptionalRef<Transform> m_normalTransform;  // the surface faces in the forward direction of this object
    OptionalRef<Light> m_mainLight;
    bool m_flipNormal = false;
    float m_dotProductRange = 0.1f;  // how far from the perfect position it still has its full strength
    float m_dotProductFade = 0.2f;   // over how much more it fades
    float m_scaleFactor = 0.8f;      // how much of its size it loses as it fades
    Color m_startColor;
    glm::vec3 m_startScale{1};

    /// Returns a value from 0 to 1. `alignment` is the cosine of the angle to the perfect position.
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

/// Connects the BillboardBloom on the same object with the first light of the scene and the track's camera.
class BloomAutoSetup : public Component {
    DESCRIBE(BloomAutoSetup, Component)
protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane
