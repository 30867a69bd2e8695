// How much detail everything in space is drawn with.
#pragma once

#include <array>
#include <string>

#include "engine/core/enum_type.h"
#include "engine/scene/component.h"

namespace gridlane {

/// One level for the whole game, and what follows from it. Shaders see it by a keyword. Whatever follows can also be
/// set alone, until the level is set again.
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

    /// Takes over the quality level that the game has chosen for this device.
    static void Create();
    static int Lod() { return m_lod; }
    /// An unknown level has no keyword, and is otherwise like the lowest.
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

/// Lets the controls of a template change them.
class ShaderLodsControl : public Component {
    DESCRIBE(ShaderLodsControl, Component, SetLod, EnableParticleShading, EnableReflectionCubemapBlending,
             SetMaxSpecularLights)
public:
    void SetLod(int lod) { ShaderLods::SetLod(lod); }
    void EnableParticleShading(bool enable) { ShaderLods::EnableParticleShading(enable); }
    void EnableReflectionCubemapBlending(bool enable) { ShaderLods::ReflectionCubemapBlending = enable; }
    void SetMaxSpecularLights(int count) { ShaderLods::NumSpecularLights = count; }
};

/// Shows the meshes below it on some quality levels only.
class MeshRendererQualitySetting : public Component {
    DESCRIBE(MeshRendererQualitySetting, Component, m_enabledOnLowPower, m_enabledOnMediumPower, m_enabledOnHighPower)
public:
    bool m_enabledOnLowPower = true;
    bool m_enabledOnMediumPower = true;
    bool m_enabledOnHighPower = true;

protected:
    void OnCreated() override;
};

}  // namespace gridlane
