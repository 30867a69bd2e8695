/*
 * Packs a box projection into three four-component vectors for a material, and copies the
 * component's position and bounds into the asset each time the component is enabled.
 */
#include "spare/features/environment_cubemap.h"

namespace gridlane {

DESCRIBED(ReflectionCubemapBoxProjection)
DESCRIBED(EnvironmentCubemap)

void ReflectionCubemapBoxProjection::SetShaderProperties(Material& material) const {
    ReflectionCubemapPropertyIDs ids;
    material.Set(ids.PosAndHDRScaleID, glm::vec4(CubemapPos, 0));
    material.Set(ids.MinID, glm::vec4(BoxMin, 0));
    material.Set(ids.MaxID, glm::vec4(BoxMax, 0));
}

void EnvironmentCubemap::OnEnabled() {
    UpdateShaderProperties();
    if (BoxProjectionAsset) {
        // These are snapshots, so a moved object reaches the asset at the next enabling.
        BoxProjectionAsset->CubemapPos = GetTransform().Position();
        BoxProjectionAsset->BoxMin = GetBounds().min;
        BoxProjectionAsset->BoxMax = GetBounds().max;
    }
}

}  // namespace gridlane
