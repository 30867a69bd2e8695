// Three lights, placed by hand, that make the cars look good, like the lights of a photographer.
#pragma once

#include <array>

#include "engine/scene/component.h"
#include "engine/view/material.h"

namespace gridlane {

class SplineLight : public Component {
    DESCRIBE(SplineLight, Component, Type, Colour, Intensity, Specular, Range)
public:
    NAMED_ENUM_IN_CLASS(LightType, int, Directional, Point)

    LightType Type = LightType::Directional;
    Color Colour;
    float Intensity = 1;
    bool Specular = true;  // whether it makes highlights
    float Range = 10;
};

/// Passes its lights to all shaders in every frame, starting with those that make highlights. "_LightDirs" and
/// "_LightColors" have one row for each light.
class SplineLightingNode : public Component {
    DESCRIBE(SplineLightingNode, Component, m_ambientColor, m_light1, m_light2, m_light3)
public:
    Color m_ambientColor{0, 0, 0, 1};
    Ref<SplineLight> m_light1;
    Ref<SplineLight> m_light2;
    Ref<SplineLight> m_light3;

    void UpdateGlobalLighting() const;

protected:
    void OnCreated() override { UpdateGlobalLighting(); }
    void OnFrame() override { UpdateGlobalLighting(); }
};

/// The light that arrives at a certain position.
struct InterpolatedSplineLight {
    glm::vec3 Dir{0};
    Color Colour{0, 0, 0, 0};
    float Specular = 0;

    static InterpolatedSplineLight Interpolate(const InterpolatedSplineLight& a, const InterpolatedSplineLight& b,
                                               float t);
};

struct InterpolatedSplineLightingNode {
    Color AmbientColor{0, 0, 0, 0};
    float SmokeBrightness = 0;
    InterpolatedSplineLight Light1{};
    InterpolatedSplineLight Light2{};
    InterpolatedSplineLight Light3{};

    /// White light from above.
    static InterpolatedSplineLightingNode Default() {
        return {Color(0, 0, 0), 1, {.Dir = {0, -1, 0}, .Colour = Color()}};
    }
};

class InterpolatedSplineLighting {
public:
    /// Dark when there is no node or no light.
    static InterpolatedSplineLightingNode GetLights(const SplineLightingNode* node, glm::vec3 position);
    static InterpolatedSplineLight GetInterpolatedLight(const SplineLight* light, glm::vec3 position);

    /// `count` is the number of lights that make highlights.
    static void SetShaderKeywords(Material& material, int count);
    static void SetShaderKeywordsGlobal(int count);
};

}  // namespace gridlane
