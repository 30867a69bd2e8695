/*
 * Provides the three lights in two ways. UpdateGlobalLighting sends them to all shaders as
 * matrices, using each light's forward direction whatever its type. GetLights instead computes
 * what arrives at one position, with falloff for point lights, and Interpolate blends two such
 * results. The keyword setters tell shaders how many lights make highlights, either for one
 * material or for all.
 */
#include "features/race_view/lighting/spline_lighting.h"

#include <glm/gtc/matrix_access.hpp>

#include "engine/view/graphics.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/rendering/shader_utils.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(SplineLight)
DESCRIBED(SplineLightingNode)

namespace {

Color Scaled(const Color& colour, float factor) {
    return colour * Color(factor, factor, factor, factor);
}

}  // namespace

void SplineLightingNode::UpdateGlobalLighting() const {
    static const ValueId lightDirs = "_LightDirs";
    static const ValueId lightColors = "_LightColors";
    static const ValueId ambientColor = "_LightAmbientColor";
    // All three references must be set here, unlike in GetLights, which takes a missing light as
    // dark.
    std::array lights{&*m_light1, &*m_light2, &*m_light3};
    // Returns the part without highlights, so the rest can be counted below. If only the first
    // light lacks them, the order becomes 2, 3, 1 and the count is 2. Being stable, it keeps
    // lights from swapping rows between frames.
    auto dull = std::ranges::stable_partition(lights, &SplineLight::Specular);
    glm::mat4 directions(0);
    glm::mat4 colours(0);
    for (int row = 0; row < std::ssize(lights); ++row) {
        const SplineLight& light = *lights[row];
        Color colour = ShaderUtils::ToLinear(Scaled(light.Colour, light.Intensity), light.Specular ? 1 : 0);
        // Negated, so that shaders get the direction towards the light.
        // InterpolatedSplineLight::Dir is the way the light travels instead.
        directions = glm::row(directions, row, glm::vec4(-light.GetTransform().Forward(), 0));
        colours = glm::row(colours, row, ToVector(colour));
    }
    Graphics::SetGlobal(lightDirs, directions);
    Graphics::SetGlobal(lightColors, colours);
    Graphics::SetGlobal(ambientColor, ToVector(m_ambientColor));
    auto specular = static_cast<int>(lights.size() - dull.size());
    // The count is at least 1, even when no light makes highlights.
    InterpolatedSplineLighting::SetShaderKeywordsGlobal(
        specular < 1 ? 1 : std::min(specular, ShaderLods::NumSpecularLights));
}

InterpolatedSplineLight InterpolatedSplineLight::Interpolate(const InterpolatedSplineLight& a,
                                                             const InterpolatedSplineLight& b, float t) {
    t = std::clamp(t, 0.f, 1.f);
    // Blending shortens the vector between two directions, so it is brought back to unit length.
    return {DirectionOf(glm::mix(a.Dir, b.Dir, t)), Mix(a.Colour, b.Colour, t), std::lerp(a.Specular, b.Specular, t)};
}

InterpolatedSplineLightingNode InterpolatedSplineLighting::GetLights(const SplineLightingNode* node,
                                                                     glm::vec3 position) {
    if (!node) {
        return {};
    }
    return {node->m_ambientColor, 0, GetInterpolatedLight(node->m_light1.Get(), position),
            GetInterpolatedLight(node->m_light2.Get(), position), GetInterpolatedLight(node->m_light3.Get(), position)};
}

InterpolatedSplineLight InterpolatedSplineLighting::GetInterpolatedLight(const SplineLight* light, glm::vec3 position) {
    if (!light) {
        return {};
    }
    float specular = light->Specular ? 1 : 0;
    if (light->Type == SplineLight::LightType::Directional) {
        return {light->GetTransform().Forward(), Scaled(light->Colour, light->Intensity), specular};
    }
    if (light->Type == SplineLight::LightType::Point) {
        glm::vec3 way = position - light->GetTransform().Position();
        // Fades with the square of what is left of the range: at 5 of 10 metres a quarter of the
        // intensity arrives, and from 10 on none.
        float left = std::clamp(1 - glm::length(way) / light->Range, 0.f, 1.f);
        return {DirectionOf(way), Scaled(light->Colour, light->Intensity * left * left), specular};
    }
    Log::Error("Spline lighting doesn't support light type " + ToText(light->Type));
    return {.Specular = specular};
}

void InterpolatedSplineLighting::SetShaderKeywords(Material& material, int count) {
    // Both keywords are set each time, so that one from an earlier count can't stay on. Any count
    // other than 1 or 2 switches both off.
    material.EnableKeyword(ShaderLods::SpecularLightKeywords[0], count == 1);
    material.EnableKeyword(ShaderLods::SpecularLightKeywords[1], count == 2);
}

void InterpolatedSplineLighting::SetShaderKeywordsGlobal(int count) {
    Graphics::EnableKeyword(ShaderLods::SpecularLightKeywords[0], count == 1);
    Graphics::EnableKeyword(ShaderLods::SpecularLightKeywords[1], count == 2);
}

}  // namespace gridlane
