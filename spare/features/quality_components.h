// Quality levels for layouts made by hand: buttons that change them, and meshes that only some show.
#pragma once

#include "features/race_view/rendering/shader_lods.h"

namespace gridlane {

/// Lets buttons and sliders in a template change these values.
class ShaderLodsControl : public Component {
    DESCRIBE(ShaderLodsControl, Component, SetLod, EnableParticleShading, EnableReflectionCubemapBlending,
             SetMaxSpecularLights)
public:
    void SetLod(int lod) { ShaderLods::SetLod(lod); }
    void EnableParticleShading(bool enable) { ShaderLods::EnableParticleShading(enable); }
    void EnableReflectionCubemapBlending(bool enable) { ShaderLods::ReflectionCubemapBlending = enable; }
    void SetMaxSpecularLights(int count) { ShaderLods::NumSpecularLights = count; }
};

/// Shows the meshes below this object only on some quality levels.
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
