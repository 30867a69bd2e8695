/*
 * Merges a scenery's baked lighting into the lighting shared by the scene. Init first adds the
 * lightmaps, which yields their indexes in the scene, then gives these to the renderers, and
 * finally sets up the lights, probes and shadow colour. Since m_RendererInfo keeps the scenery's
 * own indexes, Init can run again after each scene load.
 */
#include "features/race_view/lighting/prefab_lightmap_data.h"

#include "engine/assets/scene_loader.h"

namespace gridlane {

DESCRIBED(PrefabLightmapData)

void PrefabLightmapData::OnEnabled() {
    SceneLoader::Loaded().Add(this, &PrefabLightmapData::Init);
}

void PrefabLightmapData::OnDisabled() {
    // The subscription holds a pointer to this object, so it must end before the object goes.
    SceneLoader::Loaded().Remove(this);
}

void PrefabLightmapData::Init() {
    if (m_RendererInfo.empty()) {
        return;
    }
    ApplyRendererInfo(AddLightmaps());
    ApplyLightInfo();
    BakedLight::Get().probes = m_probes;
    BakedLight::Get().subtractiveShadowColor = m_SubtractiveShadowColour;
}

std::vector<int> PrefabLightmapData::AddLightmaps() const {
    BakedLight& scene = BakedLight::Get();
    bool hasDirections = m_LightmapsDir.size() == m_Lightmaps.size();
    bool hasMasks = m_ShadowMasks.size() == m_Lightmaps.size();
    std::vector<int> sceneIndices;
    for (size_t i = 0; i < m_Lightmaps.size(); ++i) {
        auto known = std::ranges::find(scene.lightmaps, m_Lightmaps[i], &Lightmap::colors);
        // For a new lightmap this is the current size, which is the index it gets below: with
        // three in the scene, the next becomes 3. The iterator must be used before push_back,
        // which invalidates it. A known lightmap keeps the directions and mask it was first added
        // with.
        sceneIndices.push_back(static_cast<int>(known - scene.lightmaps.begin()));
        if (known == scene.lightmaps.end()) {
            scene.lightmaps.push_back(
                {m_Lightmaps[i], hasDirections ? m_LightmapsDir[i] : nullptr, hasMasks ? m_ShadowMasks[i] : nullptr});
        }
    }
    // One flag holds for the whole scene, so a single missing direction texture turns it off.
    scene.isDirectional = hasDirections && std::ranges::count(m_LightmapsDir, std::shared_ptr<Texture>()) == 0;
    return sceneIndices;
}

void PrefabLightmapData::ApplyRendererInfo(const std::vector<int>& sceneIndices) const {
    bool isOneMissing = false;
    for (const auto& [renderer, index, offsetScale] : m_RendererInfo) {
        if (!renderer) {
            isOneMissing = true;
        } else if (index == kNoLightmapOfItsOwn) {
            renderer->lightmapIndex = index;
        } else {
            // An index beyond the scenery's lightmaps throws here instead of picking another
            // scenery's lightmap.
            renderer->lightmapIndex = sceneIndices.at(index);
            renderer->lightmapScaleOffset = offsetScale;
        }
    }
    if (isOneMissing) {
        Log::Warning("Some renderers are missing. You may need to rebake the scene.");
    }
}

void PrefabLightmapData::ApplyLightInfo() const {
    bool isOneMissing = false;
    for (const LightInfo& info : m_LightInfo) {
        if (info.light) {
            info.light->baking = {info.probeOcclusionLightIndex,
                                  info.occlusionMaskChannel,
                                  info.lightmapBaketype,
                                  info.mixedLightingMode,
                                  info.isBaked,
                                  info.lightShadowCasterMode};
        } else {
            isOneMissing = true;
        }
    }
    if (isOneMissing) {
        Log::Warning("One or more lights are missing. You may need to rebake the scene.");
    }
}

}  // namespace gridlane
