// A separate camera for rain and snow. It draws only while there is one of them.
#pragma once

#include "engine/scene/scene_object.h"

namespace gridlane {

class VFXCamera : public Component {
    DESCRIBE(VFXCamera, Component, m_rainVFX, m_rainOnCameraVFX, m_snowVFX, m_snowOnCameraVFX)
public:
    NAMED_ENUM_IN_CLASS(VFXType, int, None = -1, Rain, Snow)

    void EnableVFX(VFXType type, bool on);

protected:
    void OnCreated() override;

private:
    OptionalRef<SceneObject> m_rainVFX;
    OptionalRef<SceneObject> m_rainOnCameraVFX;
    OptionalRef<SceneObject> m_snowVFX;
    OptionalRef<SceneObject> m_snowOnCameraVFX;
    std::vector<VFXType> m_activeVFX;
};

}  // namespace gridlane
