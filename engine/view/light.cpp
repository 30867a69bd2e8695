#include "engine/view/light.h"

#include "engine/scene/transform.h"
#include "engine/view/graphics.h"

namespace engine {

DESCRIBED(Light)

void Light::OnLateFrame() {
    static const ValueId lightDirection = "_LightDirection";
    static const ValueId lightColor = "_LightColor";
    Graphics::SetGlobal(lightDirection, glm::vec4(GetTransform().Forward(), 0));
    Graphics::SetGlobal(lightColor, ToVector(color) * intensity);
}

void Surroundings::SetAmbient(const Color& color) {
    Graphics::SetGlobal("_AmbientColor", ToVector(color));
}

void Surroundings::SetFog(const Color& color, float from, float to) {
    Graphics::SetGlobal("_FogColor", ToVector(color));
    Graphics::SetGlobal("_FogRange", glm::vec4(from, to, 0, 0));
}

}  // namespace engine
