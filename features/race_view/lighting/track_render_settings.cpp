/*
 * Publishes a track's look as global shader values and as the scene's fog. Creation makes an
 * object the current instance and publishes everything once; after that, each frame updates just
 * the time and the waves. If the current instance is destroyed while another remains, the other
 * takes over in its next frame. Destruction resets the weather and the baked light, but only if
 * the object is still the current one.
 */
#include "features/race_view/lighting/track_render_settings.h"

#include "engine/view/baked_light.h"
#include "engine/view/graphics.h"
#include "features/race_view/rendering/shader_ids.h"
#include "features/race_view/rendering/shader_utils.h"

namespace gridlane {

DESCRIBED(TrackRenderSettings)

namespace {

void PublishWeatherOf(float wetness, float cloudCover, float darkening) {
    Graphics::SetGlobal("_TrackWetness", wetness);
    Graphics::EnableKeyword("WET", wetness > 0);
    Graphics::SetGlobal("_CloudCover", cloudCover);
    Graphics::SetGlobal("_GlobalDarken", darkening);
}

}  // namespace

void TrackRenderSettings::OnCreated() {
    TakeOver();
}

void TrackRenderSettings::TakeOver() {
    s_instance = this;
    UpdateShaderVars();
}

void TrackRenderSettings::OnFrame() {
    static const ValueId sceneTime = "_SceneTime";
    if (!s_instance) {
        TakeOver();
    }
    auto time = static_cast<float>(Clock::GameTime());
    Graphics::SetGlobal(sceneTime, time);
    if (m_animateWaves) {
        UpdateWavesAnimation(time);
    }
}

void TrackRenderSettings::OnDestroyed() {
    // When tracks change, the new settings may be created before the old ones go. The old ones
    // must then leave the new values alone.
    if (s_instance == this) {
        s_instance = nullptr;
        PublishWeatherOf(0, 0, 1);  // for shaders, a darkening of 1 means "no track"
        BakedLight::Get() = {};
        Graphics::EnableKeyword("LAMPLIGHT", false);
    }
}

void TrackRenderSettings::UpdateShaderVars() {
    PublishWeather();
    PublishBloom();
    Graphics::SetGlobal("_LightmapScale", m_lightmapScale);
    Graphics::SetGlobal("_LightmapSpecScale", m_lightmapSpecScale);
    Graphics::SetGlobal("_ShadowedSpecScale", m_shadowedSpecScale);
    Graphics::SetGlobal("_SkyRotation", m_skyRotation);
    PublishSun();
    PublishCloudShadows();
    PublishFog();
}

void TrackRenderSettings::PublishWeather() const {
    // Shaders get the light that is taken away, not what is left: 0.75 becomes 0.25.
    PublishWeatherOf(m_trackWetness, m_cloudCover, 1 - m_globalDarken);
}

void TrackRenderSettings::PublishBloom() const {
    Graphics::SetGlobal("_BloomIntensity", m_bloomIntensity);
    Graphics::SetGlobal("_BloomEmissiveBoost", m_bloomEmissiveBoost);
    Graphics::SetGlobal(ShaderIDs::BloomColour, ToVector(m_bloomColour));
}

void TrackRenderSettings::PublishSun() const {
    const Light* sun = m_directionalLight.Get();
    // An assigned light that isn't directional is passed over in favour of the first directional
    // one on layer 0. If there is none either, the shaders keep the sun they had.
    if (!sun || sun->type != Light::Type::Directional) {
        auto first = std::ranges::find_if(Light::All(), [](const Light* light) {
            return light->type == Light::Type::Directional && light->Owner().Layer() == 0;
        });
        sun = first == Light::All().end() ? nullptr : *first;
    }
    if (sun) {
        // The intensity is applied before the conversion to linear, so doubling it more than
        // doubles the published colour.
        float i = sun->intensity;
        Graphics::SetGlobal("_EnvLightDir", glm::vec4(-sun->GetTransform().Forward(), 0));
        Graphics::SetGlobal("_EnvLightColor", ToVector(ShaderUtils::ToLinear(sun->color * Color(i, i, i, i))));
    }
}

void TrackRenderSettings::PublishCloudShadows() const {
    bool hasShadows = m_enableCloudShadows && m_cloudShadowTexture;
    if (hasShadows) {
        // Lets the texture continue past its edges, where clamping would smear the border pixels.
        m_cloudShadowTexture->SetWrap(TextureWrap::Repeat);
    }
    Graphics::SetGlobal("_CloudShadowTexture", hasShadows ? m_cloudShadowTexture : nullptr);
    // The fields are in thousandths: the defaults give (0.009, 0.007, 0.001, 0).
    Graphics::SetGlobal("_CloudShadowParameters",
                        hasShadows ? glm::vec4(m_cloudScroll, m_cloudScale, 0) / 1000.f : glm::vec4(0, 0, 1, 1));
}

void TrackRenderSettings::PublishFog() {
    if (m_fogOverride == FogOverride::On) {
        Surroundings::SetFog({true, m_fogColour, m_fogMode, m_fogDensity, m_fogStart, m_fogEnd});
    } else if (m_fogOverride == FogOverride::Off) {
        Surroundings::SwitchFogOff();
    } else if (m_fogOverride == FogOverride::None) {
        // Remembers the fog found the first time, so that a later call brings it back if the
        // override has been On or Off in between.
        m_fogDefault = m_fogDefault.value_or(Surroundings::GetFog());
        Surroundings::SetFog(*m_fogDefault);
    }
}

void TrackRenderSettings::UpdateWavesAnimation(float time) const {
    struct Wave {
        float lead;
        ValueId offset, fade, edgeFade;
    };
    const Wave waves[] = {{0, ShaderIDs::kWaveAOffset, ShaderIDs::kWaveAFade, ShaderIDs::kWaveAEdgeFade},
                          {0.333f, ShaderIDs::kWaveBOffset, ShaderIDs::kWaveBFade, ShaderIDs::kWaveBEdgeFade},
                          {0.666f, ShaderIDs::kWaveCOffset, ShaderIDs::kWaveCFade, ShaderIDs::kWaveCEdgeFade}};
    for (const Wave& wave : waves) {
        // The phase stays within 0 to 1, so the curves repeat. At a speed of 0.05 a cycle takes 20
        // seconds; after 10, the waves are at 0.5, 0.833 and 0.166.
        float phase = glm::fract(m_waveSpeed * time + wave.lead);
        Graphics::SetGlobal(wave.offset, m_waveOffset.At(phase));
        Graphics::SetGlobal(wave.fade, m_waveFade.At(phase));
        Graphics::SetGlobal(wave.edgeFade, m_waveEdgeFade.At(phase));
    }
    Graphics::SetGlobal(ShaderIDs::kWaveTime, time);
}

}  // namespace gridlane
