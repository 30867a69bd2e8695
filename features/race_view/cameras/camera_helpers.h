// Small things that templates put on a camera or an object. Each looks after its own.
#pragma once

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

/// Leaves out small scenery beyond Near, and larger scenery beyond Far.
class CameraDistanceCulling : public Component {
    DESCRIBE(CameraDistanceCulling, Component, Near, Far)
public:
    float Near = 100;
    float Far = 200;

protected:
    void OnFirstFrame() override;
};

/// Keeps the field of view of another camera.
class CloneCamera : public Component {
    DESCRIBE(CloneCamera, Component, m_cameraToClone)
public:
    Ref<Camera> m_cameraToClone;

protected:
    void OnLateFrame() override;
};

/// The same, and blurs its picture with the two passes of a material.
class BlurCamera : public CloneCamera, public IPicturePass {
    DESCRIBE(BlurCamera, CloneCamera, m_blitMaterial)
public:
    std::shared_ptr<Material> m_blitMaterial;

    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;
};

/// A flat camera sees the same width on every screen.
class CameraFixWidth : public Component {
    DESCRIBE(CameraFixWidth, Component, m_defaultAspectRatio)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    float m_defaultAspectRatio = 0.5625f;  // height to width of the screen that it was set up for
    float m_cameraSize = 5;
};

/// The texture of a raw image that fills the screen keeps its own shape.
class DistortRenderTexture : public Component {
    DESCRIBE(DistortRenderTexture, Component)
protected:
    void OnFirstFrame() override;
};

/// Whatever its parent does.
class LockWorldRotation : public Component {
    DESCRIBE(LockWorldRotation, Component, m_worldEulerAngles)
public:
    glm::vec3 m_worldEulerAngles{0};

protected:
    void OnFrame() override;
};

/// A figure that stands still, and that events of the scene show and hide.
class CharacterController : public Component {
    DESCRIBE(CharacterController, Component, Enable)
public:
    void Enable(bool enable);

protected:
    void OnCreated() override;
};

}  // namespace gridlane
