// The level of detail with which everything in a race is drawn.
#pragma once

#include <array>
#include <string>

#include "engine/core/enum_type.h"
#include "engine/scene/component.h"

namespace gridlane {

/// There is one level for the whole game, which shaders see as a keyword. Setting the level also sets the other values
/// here. These can be changed separately, until the level is set again.
class ShaderLods {
public:
    NAMED_ENUM_IN_CLASS(ResolutionScale, int, Full = 1, ThreeQuarters, TwoThirds, Half, Quarter)

    static constexpr int LowLod = 0;
    static constexpr int MidLod = 1;
    static constexpr int HighLod = 2;
    static constexpr int MinSpecularLights = 1;
    static constexpr int MaxSpecularLights = 2;
    static constexpr const char* ParticleShadingKeyword = "PARTICLE_SHADING";
    static constexpr std::array<const char*, 2> SpecularLightKeywords{"ONE_SPEC_LIGHT", "TWO_SPEC_LIGHTS"};

    static inline bool ReflectionCubemapBlending = false;
    static inline int NumSpecularLights = 0;
    static inline ResolutionScale MainResolutionScale = ResolutionScale::Full;
    static inline ResolutionScale DepthResolutionScale = ResolutionScale::Full;
    static inline ResolutionScale ParticleResolutionScale = ResolutionScale::Full;

    /// Uses the quality level that the game has chosen for this device.
    static void Create();
    static int Lod() { return m_lod; }
    /// An unknown level has no keyword, but apart from that is like the lowest.
    static void SetLod(int lod);
    static std::string GetLodKeyword(int lod) { return "SHADER_LOD_" + std::to_string(lod); }

    static bool ParticleShading() { return m_particleShading; }
    static void EnableParticleShading(bool enable);

    static float MainResolutionScaleFloat() { return ResolutionScaleToFloat(MainResolutionScale); }
    static float DepthResolutionScaleFloat() { return ResolutionScaleToFloat(DepthResolutionScale); }
    static float ParticleResolutionScaleFloat() { return ResolutionScaleToFloat(ParticleResolutionScale); }
    static float ResolutionScaleToFloat(ResolutionScale scale);

private:
    static inline int m_lod = HighLod;
    static inline bool m_particleShading = false;
};

}  // namespace gridlane
