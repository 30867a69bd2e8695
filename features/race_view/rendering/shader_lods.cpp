/*
 * Turns one quality level into the keywords and values that control how a race is drawn. Create
 * fetches the level and hands it to SetLod, which overwrites the shared static values, including
 * any that were changed separately.
 */
#include "features/race_view/rendering/shader_lods.h"

#include "engine/view/graphics.h"

namespace gridlane {

void ShaderLods::Create() {
    SetLod(Graphics::QualityLevel());
}

void ShaderLods::SetLod(int lod) {
    using enum ResolutionScale;
    m_lod = lod;
    // Going through the known levels also switches off the keyword of the previous one.
    for (int level : {LowLod, MidLod, HighLod}) {
        Graphics::EnableKeyword(GetLodKeyword(level), level == lod);
    }
    bool isHigh = lod == HighLod;
    // Also true for unknown levels: 5 gets the lowest values.
    bool isLow = !isHigh && lod != MidLod;
    EnableParticleShading(isHigh);
    ReflectionCubemapBlending = isHigh;
    NumSpecularLights = isHigh ? MaxSpecularLights : MinSpecularLights;
    MainResolutionScale = DepthResolutionScale = isLow ? TwoThirds : Full;
    ParticleResolutionScale = isHigh ? Full : isLow ? Quarter : Half;
}

void ShaderLods::EnableParticleShading(bool enable) {
    m_particleShading = enable;
    Graphics::EnableKeyword(ParticleShadingKeyword, enable);
}

float ShaderLods::ResolutionScaleToFloat(ResolutionScale scale) {
    switch (scale) {
        case ResolutionScale::ThreeQuarters:
            return 0.75f;
        case ResolutionScale::TwoThirds:
            // Slightly less than two thirds: 1920 pixels would become 1248, not 1280.
            return 0.65f;
        case ResolutionScale::Half:
            return 0.5f;
        case ResolutionScale::Quarter:
            return 0.25f;
        default:
            return 1;
    }
}

}  // namespace gridlane
