/*
 * Gives shaders a cube map together with its position, light scale and box, either globally or for
 * one material. Both ways go through SetValues, which differs only in the setter it is given. The
 * box is computed by UpdateShaderProperties and stored, so it must be current before values are
 * passed on.
 */
#include "features/race_view/rendering/reflection_cubemap.h"

#include "engine/core/guid.h"
#include "engine/view/graphics.h"

namespace gridlane {

DESCRIBED(ReflectionCubemap)

namespace {

ValueId Numbered(const char* name, int number) {
    return std::string_view(name + std::to_string(number));
}

/// Calls `set` for each of the four values of the cube map. Without a cube map the values are empty.
void SetValues(const ReflectionCubemap* source, const ReflectionCubemapPropertyIDs& ids, const auto& set) {
    bool hasMap = source && source->Cubemap;
    set(ids.CubemapID, std::shared_ptr<Texture>(hasMap ? source->Cubemap : nullptr));
    set(ids.PosAndHDRScaleID, hasMap ? glm::vec4(source->GetTransform().Position(), source->HDRScale) : glm::vec4(0));
    set(ids.MinID, glm::vec4(hasMap ? source->GetBounds().min : glm::vec3(0), 0));
    set(ids.MaxID, glm::vec4(hasMap ? source->GetBounds().max : glm::vec3(0), 0));
}

// The setter refers to the material, so it must not outlive it.
auto SetterOf(Material& material) {
    return [&material](ValueId id, ShaderValue value) { material.Set(id, std::move(value)); };
}

}  // namespace

ReflectionCubemapPropertyIDs::ReflectionCubemapPropertyIDs(int number)
    : CubemapID(Numbered("_ReflectionCubemap", number)),
      PosAndHDRScaleID(Numbered("_ReflectionCubemapPosAndHDRScale", number)),
      MinID(Numbered("_ReflectionCubemapMin", number)),
      MaxID(Numbered("_ReflectionCubemapMax", number)) {}

void ReflectionCubemap::OnCreated() {
    // The identifier is a described field, so one that is already set is kept.
    if (m_guid.empty()) {
        m_guid = GUID::Generate().ToString();
    }
}

void ReflectionCubemap::OnEnabled() {
    // The box must be computed first, because the next call sends it to the shaders.
    UpdateShaderProperties();
    SetShaderPropertiesGlobal(ReflectionCubemapPropertyIDs());
}

void ReflectionCubemap::UpdateShaderProperties() {
    glm::vec3 centre = GetTransform().Position() + InfluenceOffset;
    // Rotation is ignored: the box is always parallel to the world's axes.
    glm::vec3 extents = GetTransform().LocalScale() / 2.f;
    m_bounds = {centre - extents, centre + extents};
}

float ReflectionCubemap::CalcInfluenceWeight(glm::vec3 position) const {
    glm::vec3 full = FullInfluenceSize / 2.f;
    // The axis furthest out decides. With a box 10 wide and full influence 4 wide, a point 3.5
    // from the centre gives (3.5 - 2) / (5 - 2) = 0.5. Inside the inner box the result is
    // negative. The inner box must be smaller on every axis, as the divisor would otherwise not be
    // positive.
    glm::vec3 weights = (glm::abs(position - m_bounds.Center()) - full) / (m_bounds.Size() / 2.f - full);
    return std::max({weights.x, weights.y, weights.z});
}

void ReflectionCubemap::SetShaderPropertiesGlobal(const ReflectionCubemapPropertyIDs& ids) const {
    // The blend is set only here; the variants for a single material leave it alone.
    Graphics::SetGlobal(ids.Blend, 1.f);
    SetValues(this, ids, &Graphics::SetGlobal);
}

void ReflectionCubemap::SetShaderProperties(Material& material, const ReflectionCubemapPropertyIDs& ids) const {
    SetValues(this, ids, SetterOf(material));
}

void ReflectionCubemap::SetNullShaderProperties(Material& material, const ReflectionCubemapPropertyIDs& ids) {
    SetValues(nullptr, ids, SetterOf(material));
}

}  // namespace gridlane
