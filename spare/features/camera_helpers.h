// Small components for cameras and objects in templates.
#pragma once

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

/// Always has the same field of view as another camera.
class CloneCamera : public Component {
    DESCRIBE(CloneCamera, Component, m_cameraToClone)
public:
    Ref<Camera> m_cameraToClone;

protected:
    void OnLateFrame() override;
};

/// Does the same, and also blurs the picture, with the two passes of a material.
class BlurCamera : public CloneCamera, public IPicturePass {
    DESCRIBE(BlurCamera, CloneCamera, m_blitMaterial)
public:
    std::shared_ptr<Material> m_blitMaterial;

    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;
};

/// For a camera without perspective: it shows the same width on every screen.
class CameraFixWidth : public Component {
    DESCRIBE(CameraFixWidth, Component, m_defaultAspectRatio)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float m_defaultAspectRatio = 0.5625f;  // height divided by width, for the screen it was designed for
    float m_cameraSize = 5;
};

/// Scales a raw image that fills the screen, so that its texture isn't distorted.
class DistortRenderTexture : public Component {
    DESCRIBE(DistortRenderTexture, Component)
protected:
    void OnFirstFrame() override;
};

/// Keeps the object's rotation in the world, however its parent turns.
class LockWorldRotation : public Component {
    DESCRIBE(LockWorldRotation, Component, m_worldEulerAngles)
public:
    glm::vec3 m_worldEulerAngles{0};

protected:
    void OnFrame() override;
};

/// A character without animation, which events of the scene show and hide.
class CharacterController : public Component {
    DESCRIBE(CharacterController, Component, Enable)
public:
    void Enable(bool enable);

protected:
    void OnCreated() override;
};

}  // namespace gridlane
