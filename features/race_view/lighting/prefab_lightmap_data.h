// The light that was baked for a scenery, and how it joins that of the scene.
#pragma once

#include <memory>
#include <vector>

#include "engine/view/baked_light.h"
#include "engine/view/light.h"
#include "engine/view/renderer.h"

namespace gridlane {

/// Its numbers count its own lightmaps; those of the scene may be others. It hands everything over when it is created,
/// and again whenever a scene was loaded.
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
    // These two count only when there are as many as lightmaps.
    std::vector<std::shared_ptr<Texture>> m_LightmapsDir;
    std::vector<std::shared_ptr<Texture>> m_ShadowMasks;
    std::vector<LightInfo> m_LightInfo;
    Color m_SubtractiveShadowColour{0.42f, 0.48f, 0.63f};
    std::shared_ptr<LightProbes> m_probes;

    bool HasLightProbes() const { return m_probes != nullptr; }
    /// Does nothing without renderers. A lightmap that the scene has already isn't added again.
    void Init();

protected:
    void OnCreated() override { Init(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    /// The scene's number for each of its own.
    std::vector<int> AddLightmaps() const;
    void ApplyRendererInfo(const std::vector<int>& sceneIndices) const;
    void ApplyLightInfo() const;
};

}  // namespace gridlane
