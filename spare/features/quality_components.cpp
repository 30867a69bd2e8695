/*
 * Switches the mesh renderers below an object on or off once, at its creation.
 */
#include "spare/features/quality_components.h"

#include "engine/view/graphics.h"
#include "engine/view/renderer.h"

namespace gridlane {

DESCRIBED(ShaderLodsControl)
DESCRIBED(MeshRendererQualitySetting)

void MeshRendererQualitySetting::OnCreated() {
    // The order must follow the numbers of the quality levels, since the level is the index.
    const std::array enabledOn{m_enabledOnLowPower, m_enabledOnMediumPower, m_enabledOnHighPower};
    auto level = static_cast<size_t>(Graphics::QualityLevel());
    // A level outside these three leaves the renderers as they are.
    if (level < enabledOn.size()) {
        for (const Ref<MeshRenderer>& renderer : Owner().FindAllBelow<MeshRenderer>(Inactive::Include)) {
            renderer->SetEnabled(enabledOn[level]);
        }
    }
}

}  // namespace gridlane
