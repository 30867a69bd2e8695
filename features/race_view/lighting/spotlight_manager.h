// The beams of the headlights, as the road and what stands beside it see them.
#pragma once

#include <vector>

#include "engine/view/light.h"

namespace gridlane {

/// Sceneries of the night have one. In every frame it tells all shaders of its lights.
class SpotlightManager : public Component {
    DESCRIBE(SpotlightManager, Component, m_spotlights, m_scaleLightRange, m_scaleLightIntensity)
public:
    static constexpr size_t kMostLights = 4;

    std::vector<Ref<Light>> m_spotlights;
    float m_scaleLightRange = 1;
    float m_scaleLightIntensity = 1;

    /// One too many is ignored.
    void AddSpotlight(Light& light);

protected:
    /// When the cars have moved.
    void OnLateFrame() override;
    void OnDisabled() override;
};

}  // namespace gridlane
