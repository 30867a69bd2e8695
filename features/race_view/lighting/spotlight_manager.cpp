/*
 * Keeps a short list of spotlights and copies their state into shader arrays late in each frame.
 * The same index in every array belongs to the same light. Lights that are gone are dropped from
 * the list before it is used, and disabling the component tells shaders that there are none.
 */
#include "features/race_view/lighting/spotlight_manager.h"

#include "engine/view/graphics.h"

namespace gridlane {

DESCRIBED(SpotlightManager)

namespace {

void PublishCount(size_t count) {
    Graphics::SetGlobal("_SpotlightCount", static_cast<float>(count));
    Graphics::EnableKeyword("SPOTLIGHTS", count > 0);
}

}  // namespace

void SpotlightManager::AddSpotlight(Light& light) {
    // Dropping lost lights first frees their places before the limit is checked. A light that is
    // added twice takes two places.
    std::erase(m_spotlights, nullptr);
    if (m_spotlights.size() < kMostLights) {
        m_spotlights.emplace_back(light);
    }
}

void SpotlightManager::OnLateFrame() {
    std::erase(m_spotlights, nullptr);
    // The arrays have the same length in every frame, and entries without a light stay zero.
    std::vector<glm::vec4> positions(kMostLights), directions(kMostLights), colors(kMostLights);
    std::vector<float> intensities(kMostLights), angles(kMostLights), ranges(kMostLights);
    for (size_t i = 0; i < std::min(m_spotlights.size(), kMostLights); ++i) {
        const Light& light = *m_spotlights[i];
        positions[i] = glm::vec4(light.GetTransform().Position(), 0);
        directions[i] = glm::vec4(light.GetTransform().Forward(), 0);
        colors[i] = ToVector(light.color);
        // A light that is switched off keeps its place but adds nothing, so the others don't move
        // to other indexes.
        intensities[i] = light.IsActiveAndEnabled() ? light.intensity * m_scaleLightIntensity : 0;
        angles[i] = glm::radians(light.spotAngle);
        ranges[i] = light.range * m_scaleLightRange;
    }
    PublishCount(m_spotlights.size());
    Graphics::SetGlobal("_SpotlightPositions", std::move(positions));
    Graphics::SetGlobal("_SpotlightDirections", std::move(directions));
    Graphics::SetGlobal("_SpotlightColors", std::move(colors));
    Graphics::SetGlobal("_SpotlightIntensities", std::move(intensities));
    Graphics::SetGlobal("_SpotlightAngles", std::move(angles));
    Graphics::SetGlobal("_SpotlightRanges", std::move(ranges));
}

void SpotlightManager::OnDisabled() {
    // The arrays keep their last values; the count and the keyword are what switch the beams off.
    PublishCount(0);
}

}  // namespace gridlane
