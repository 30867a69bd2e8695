// The baked light of a scenery, which is added to that of the scene.
#pragma once

#include <memory>
#include <vector>

#include "engine/view/baked_light.h"
#include "engine/view/light.h"
#include "engine/view/renderer.h"

namespace gridlane {

/// The renderers refer to the lightmaps of this scenery by their index. In the scene these lightmaps can have other
/// indexes. The light is added when this object is created, and again whenever a scene has been loaded.
class PrefabLightmapData : public Component {
    DESCRIBE(PrefabLightmapData, Component, m_RendererInfo, m_Lightmaps, m_LightmapsDir, m_ShadowMasks, m_LightInfo,
             m_SubtractiveShadowColour, m_probes)
public:
    static constexpr int kNoLightmapOfItsOwn = 65534;

    struct RendererInfo {
        Ref<MeshRenderer> renderer{};
        int lightmapIndex = 0;
        glm::vec4 lightmapOffsetScale{1, 1, 0, 0};
        MEMBERS(RendererInfo, renderer, lightmapIndex, lightmapOffsetScale)
    };
    struct LightInfo {
        Ref<Light> light{};
        int lightShadowCasterMode = 0;
        int probeOcclusionLightIndex = 0;
        int occlusionMaskChannel = 0;
        int lightmapBaketype = 0;
        int mixedLightingMode = 0;
        bool isBaked = false;
        MEMBERS(LightInfo, light, lightShadowCasterMode, probeOcclusionLightIndex, occlusionMaskChannel,
                lightmapBaketype, mixedLightingMode, isBaked)
    };

    std::vector<RendererInfo> m_RendererInfo;
    std::vector<std::shared_ptr<Texture>> m_Lightmaps;
    // These two are used only if they have as many entries as m_Lightmaps.
    std::vector<std::shared_ptr<Texture>> m_LightmapsDir;
    std::vector<std::shared_ptr<Texture>> m_ShadowMasks;
    std::vector<LightInfo> m_LightInfo;
    Color m_SubtractiveShadowColour{0.42f, 0.48f, 0.63f};
    std::shared_ptr<LightProbes> m_probes;

    bool HasLightProbes() const { return m_probes != nullptr; }
    /// Does nothing when there are no renderers. Lightmaps that the scene already has aren't added again.
    void Init();

protected:
    void OnCreated() override { Init(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// Returns the index in the scene for each of the scenery's lightmaps.
    std::vector<int> AddLightmaps() const;
    void ApplyRendererInfo(const std::vector<int>& sceneIndices) const;
    void ApplyLightInfo() const;
};

}  // namespace gridlane
