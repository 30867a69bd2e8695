// For materials with a cube map of their own: where it was made, and the box that it shows.
#pragma once

#include "features/race_view/rendering/reflection_cubemap.h"

namespace gridlane {

/// Where a cube map was made, and the box that it shows. This is for materials with a cube map of their own.
class ReflectionCubemapBoxProjection : public Object {
    DESCRIBE(ReflectionCubemapBoxProjection, Object, CubemapPos, BoxMin, BoxMax)
public:
    glm::vec3 CubemapPos{0};
    glm::vec3 BoxMin{-5};
    glm::vec3 BoxMax{5};

    void SetShaderProperties(Material& material) const;
};

/// Passes nothing to the shaders, but writes its position and box into an asset.
class EnvironmentCubemap : public ReflectionCubemap {
    DESCRIBE(EnvironmentCubemap, ReflectionCubemap, BoxProjectionAsset)
public:
    std::shared_ptr<ReflectionCubemapBoxProjection> BoxProjectionAsset;

protected:
    void OnCreated() override {}
    void OnEnabled() override;
};

}  // namespace gridlane
