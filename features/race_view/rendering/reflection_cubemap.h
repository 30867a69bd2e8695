// A picture of the surroundings in all directions, made in advance, which is reflected by paint and glass.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "engine/view/cube_map.h"
#include "engine/view/material.h"
#include "engine/view/mesh.h"

namespace gridlane {

/// The names by which shaders find the cube map with that number. The game uses only number 1.
struct ReflectionCubemapPropertyIDs {
    explicit ReflectionCubemapPropertyIDs(int number = 1);

    ValueId CubemapID;
    ValueId PosAndHDRScaleID;
    ValueId MinID;
    ValueId MaxID;
    ValueId Blend = "_ReflectionCubemapBlend";
};

/// Passes its cube map to all shaders, together with the box in which it is valid. The box is as large as the scale of
/// the object, and lies around it.
class ReflectionCubemap : public Component {
    DESCRIBE(ReflectionCubemap, Component, Cubemap, FullInfluenceSize, InfluenceOffset, HDRScale, RoughnessPreview,
             m_guid, CubemapSize)
public:
    static constexpr const char* ReflectionLayer = "Reflections";

    std::shared_ptr<CubeMap> Cubemap;
    glm::vec3 FullInfluenceSize{0};
    glm::vec3 InfluenceOffset{0};
    float HDRScale = 0;  // how much light a white pixel of the map stands for
    float RoughnessPreview = 0;
    int CubemapSize = 256;

    const std::string& GetGUID() const { return m_guid; }
    const Bounds& GetBounds() const { return m_bounds; }
    bool Influences(glm::vec3 position) const { return m_bounds.Contains(position); }
    /// Returns 0 at the edge of the box of full influence, and 1 at the edge of the outer box.
    float CalcInfluenceWeight(glm::vec3 position) const;

    /// Call it after the position or the size has changed.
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

}  // namespace gridlane
