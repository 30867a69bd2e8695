// The beams of the headlights, which light the road and the things beside it.
#pragma once

#include <vector>

#include "engine/view/light.h"

namespace gridlane {

/// Belongs to sceneries at night. It passes its lights to all shaders in every frame.
class SpotlightManager : public Component {
    DESCRIBE(SpotlightManager, Component, m_spotlights, m_scaleLightRange, m_scaleLightIntensity)
public:
    static constexpr size_t kMostLights = 4;

    std::vector<Ref<Light>> m_spotlights;
    float m_scaleLightRange = 1;
    float m_scaleLightIntensity = 1;

    /// Ignored when there are kMostLights already.
    void AddSpotlight(Light& light);

protected:
    /// Runs after the cars have moved.
    void OnLateFrame() override;
    void OnDisabled() override;
};

}  // namespace gridlane
