// Settings of the camera rig tool that can be used again for other tracks.
#pragma once

#include "engine/animation/animation.h"
#include "engine/assets/object_template.h"

namespace gridlane {

/// In which direction from the track a camera's path lies. The tool reads and writes the files of these presets itself,
/// so that a new one can be used at once.
class CmCameraDirectionPreset : public Object {
    DESCRIBE(CmCameraDirectionPreset, Object, m_cameraDistance, m_cameraDirection)
public:
    static std::filesystem::path FileOf(const std::string& name);
    static std::vector<std::string> Names();
    static std::shared_ptr<CmCameraDirectionPreset> Load(const std::string& name);
    /// Throws if the name contains anything but letters and digits.
    void Save(const std::string& name) const;

    float m_cameraDistance = 0;
    glm::vec3 m_cameraDirection{0};
};

/// Cameras for a rig, as the children of a template, and the shots that choose between them.
class CmSetupCameraPreset : public Object {
    DESCRIBE(CmSetupCameraPreset, Object, m_camerasPrefab, m_timeline)
public:
    std::shared_ptr<ObjectTemplate> m_camerasPrefab;
    std::shared_ptr<Animation> m_timeline;
};

}  // namespace gridlane
