// The mood of the loaded track: its sun, fog, weather, bloom and waves.
#pragma once

#include <memory>
#include <optional>

#include "engine/animation/curve.h"
#include "engine/view/light.h"
#include "engine/view/texture.h"
#include "features/race_view/rendering/weather_effect.h"

namespace gridlane {

/// Each scenery has one, and the newest one counts. Cameras ask it, and all shaders know its values: after changing any
/// field, call UpdateShaderVars. When it goes with its track, so does everything that the track has told the shaders.
class TrackRenderSettings : public Component {
    DESCRIBE(TrackRenderSettings, Component, m_lightmapScale, m_lightmapSpecScale, m_shadowedSpecScale,
             m_directionalLight, m_skyRotation, m_fogOverride, m_fogColour, m_fogMode, m_fogDensity, m_fogStart,
             m_fogEnd, m_enableBloom, m_bloomIntensity, m_bloomThreshold, m_bloomThresholdSoftness, m_bloomDiffusion,
             m_bloomClamp, m_bloomEmissiveBoost, m_bloomColour, m_bloomMode, m_debugBloom, m_enableCloudShadows,
             m_cloudShadowTexture, m_cloudScale, m_cloudScroll, m_cloudCover, m_trackWetness, m_globalDarken,
             m_animateWaves, m_waveOffset, m_waveFade, m_waveEdgeFade, m_waveSpeed, m_staticBatchingRootObjectOverride)
public:
    NAMED_ENUM_IN_CLASS(FogOverride, int, None, Off, On = 3)
    NAMED_ENUM_IN_CLASS(BloomMode, int, Additive, Screen)

    float m_lightmapScale = 2;
    float m_lightmapSpecScale = 1;
    float m_shadowedSpecScale = 0.5f;
    OptionalRef<Light> m_directionalLight;  // none means the scene's first directional light
    float m_skyRotation = 0;

    FogOverride m_fogOverride = FogOverride::None;  // None leaves the fog as it is
    Color m_fogColour;
    FogMode m_fogMode = FogMode::Linear;
    float m_fogDensity = 0.005f;
    float m_fogStart = 0;
    float m_fogEnd = 300;

    bool m_enableBloom = false;
    float m_bloomIntensity = 1.5f;
    float m_bloomThreshold = 0.98f;
    float m_bloomThresholdSoftness = 0.5f;
    float m_bloomDiffusion = 7;
    float m_bloomClamp = 65472;
    float m_bloomEmissiveBoost = 0;
    Color m_bloomColour;
    BloomMode m_bloomMode = BloomMode::Additive;
    bool m_debugBloom = false;

    bool m_enableCloudShadows = false;
    std::shared_ptr<Texture> m_cloudShadowTexture;
    float m_cloudScale = 1;
    glm::vec2 m_cloudScroll{9, 7};

    WeatherEffect m_weather = WeatherEffect::None;  // falls during a race
    float m_cloudCover = 0;
    float m_trackWetness = 0;
    float m_globalDarken = 1;  // how much of the light is left

    // There are three waves, each a third of the way behind the last. All follow these curves.
    bool m_animateWaves = false;
    Curve m_waveOffset = Curve::Line(0, 1);
    Curve m_waveFade = Curve::Constant(1);
    Curve m_waveEdgeFade = Curve::Constant(1);
    float m_waveSpeed = 0.05f;

    OptionalRef<SceneObject> m_staticBatchingRootObjectOverride;

    /// None when there is no track.
    static Ref<TrackRenderSettings> Instance() { return s_instance; }
    static bool HasInstance() { return static_cast<bool>(s_instance); }

    void UpdateShaderVars();
    /// Updates only the wetness, clouds and darkening, which a race sets when it starts.
    void PublishWeather() const;
    void UpdateWavesAnimation(float time) const;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void TakeOver();
    void PublishBloom() const;
    void PublishSun() const;
    void PublishCloudShadows() const;
    void PublishFog();

    static inline Ref<TrackRenderSettings> s_instance;
    std::optional<Fog> m_fogDefault;
};

}  // namespace gridlane
