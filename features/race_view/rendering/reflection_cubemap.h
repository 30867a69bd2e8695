// The surroundings that paint and glass mirror: one picture all around, taken beforehand.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "engine/view/cube_map.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"

namespace gridlane {

/// The names under which shaders find the cube map of a number. The game uses number 1.
struct ReflectionCubemapPropertyIDs {
    explicit ReflectionCubemapPropertyIDs(int number = 1);

    ValueId CubemapID;
    ValueId PosAndHDRScaleID;
    ValueId MinID;
    ValueId MaxID;
    ValueId Blend = "_ReflectionCubemapBlend";
};

/// Tells all shaders of its cube map, and of the box that it holds for: the object's scale around its place.
class ReflectionCubemap : public Component {
    DESCRIBE(ReflectionCubemap, Component, Cubemap, FullInfluenceSize, InfluenceOffset, HDRScale, RoughnessPreview,
             m_guid, CubemapSize)
public:
    static constexpr const char* ReflectionLayer = "Reflections";

    std::shared_ptr<CubeMap> Cubemap;
    glm::vec3 FullInfluenceSize{0};
    glm::vec3 InfluenceOffset{0};
    float HDRScale = 0;  // how much light the map's white stands for
    float RoughnessPreview = 0;
    int CubemapSize = 256;

    const std::string& GetGUID() const { return m_guid; }
    const Bounds& GetBounds() const { return m_bounds; }
    bool Influences(glm::vec3 position) const { return m_bounds.Contains(position); }
    /// 0 at the edge of the box of full influence, 1 at the edge of the outer one.
    float CalcInfluenceWeight(glm::vec3 position) const;

    /// After its place or size has changed.
    void UpdateShaderProperties();
    void SetShaderPropertiesGlobal(const ReflectionCubemapPropertyIDs& ids) const;
    void SetShaderProperties(Material& material, const ReflectionCubemapPropertyIDs& ids) const;
    static void SetNullShaderProperties(Material& material, const ReflectionCubemapPropertyIDs& ids);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    std::string m_guid;
    Bounds m_bounds;
};

/// Where a cube map was taken and the box that it shows, for materials that bring their own map.
class ReflectionCubemapBoxProjection : public Object {
    DESCRIBE(ReflectionCubemapBoxProjection, Object, CubemapPos, BoxMin, BoxMax)
public:
    glm::vec3 CubemapPos{0};
    glm::vec3 BoxMin{-5};
    glm::vec3 BoxMax{5};

    void SetShaderProperties(Material& material) const;
};

/// Tells the shaders nothing: it writes its place and box into an asset.
class EnvironmentCubemap : public ReflectionCubemap {
    DESCRIBE(EnvironmentCubemap, ReflectionCubemap, BoxProjectionAsset)
public:
    std::shared_ptr<ReflectionCubemapBoxProjection> BoxProjectionAsset;

protected:
    void OnCreated() override {}
    void OnEnabled() override;
};

}  // namespace gridlane
