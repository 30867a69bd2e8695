/*
 * Passes light and fog on to all shaders as global values, and has the shadow map drawn when it is
 * needed. Directional lights write the same two values in each late frame, so the last to run
 * wins.
 */
#include "engine/view/light.h"

#include "engine/scene/transform.h"
#include "engine/view/graphics.h"
#include "engine/view/shadows.h"

namespace engine {

DESCRIBED(Light)

namespace {

std::vector<Light*> s_enabled;
const Light* s_castingShadows = nullptr;
Color s_ambient{0.3f, 0.33f, 0.4f};
Fog s_fog;

}  // namespace

const std::vector<Light*>& Light::All() {
    return s_enabled;
}

void Light::CastShadowsOn(std::vector<glm::vec3> places, int pixels) {
    m_shadowedPlaces = std::move(places);
    m_shadowPixels = pixels;
    // Forgetting the caster makes OnLateFrame draw the map again, with the new places and size.
    if (s_castingShadows == this) {
        s_castingShadows = nullptr;
    }
}

void Light::OnEnabled() {
    s_enabled.push_back(this);
}

void Light::OnLateFrame() {
    static const ValueId lightDirection = "_LightDirection";
    static const ValueId lightColor = "_LightColor";
    if (type != Type::Directional) {
        return;
    }
    Graphics::SetGlobal(lightDirection, glm::vec4(GetTransform().Forward(), 0));
    Graphics::SetGlobal(lightColor, ToVector(color) * intensity);
    // One light at a time owns the shadow map. If Draw returns false, nobody is noted as its owner
    // and the next late frame tries again.
    if (!m_shadowedPlaces.empty() && !s_castingShadows &&
        Shadows::Draw(GetTransform().Forward(), m_shadowedPlaces, m_shadowPixels)) {
        s_castingShadows = this;
    }
}

void Light::OnDisabled() {
    std::erase(s_enabled, this);
    if (s_castingShadows == this) {
        s_castingShadows = nullptr;
        Shadows::Clear();
    }
}

Color Surroundings::Ambient() {
    return s_ambient;
}

void Surroundings::SetAmbient(const Color& color) {
    s_ambient = color;
    Graphics::SetGlobal("_AmbientColor", ToVector(color));
}

const Fog& Surroundings::GetFog() {
    return s_fog;
}

void Surroundings::SetFog(const Fog& fog) {
    s_fog = fog;
    // The last number of the range is the mode, from 1 to 3, or 0 when fog is off. Linear fog with
    // the default values gives (0, 300, 0.01, 1).
    Graphics::SetGlobal("_FogColor", ToVector(fog.color));
    Graphics::SetGlobal("_FogRange",
                        glm::vec4(fog.start, fog.end, fog.density, fog.isOn ? static_cast<int>(fog.mode) : 0));
}

void Surroundings::SwitchFogOff() {
    Fog fog = s_fog;
    fog.isOn = false;
    SetFog(fog);
}

}  // namespace engine
