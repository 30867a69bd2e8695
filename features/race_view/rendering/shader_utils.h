#pragma once

#include "engine/assets/assets.h"
#include "engine/view/material.h"

namespace gridlane {

/// Materials and colours as the shaders of the race want them.
class ShaderUtils {
public:
    /// Unless it is there already. False when the shader is missing.
    static bool MakeMaterialOnce(std::shared_ptr<Material>& material, const char* shaderName) {
        if (!material) {
            std::shared_ptr<Shader> shader = Assets::Get<Shader>(shaderName);
            material = shader ? std::make_shared<Material>(shader) : nullptr;
        }
        return material != nullptr;
    }

    /// From a colour as it is shown to an amount of light; near enough.
    static Color ToLinear(const Color& colour) { return ToLinear(colour, colour.a); }
    static Color ToLinear(const Color& colour, float alpha) { return (colour * colour).WithAlpha(alpha); }

    /// What a surface mirrors, it can't scatter too.
    static Color EnergyConserve(const Color& diffuse, const Color& specular) {
        float left = std::max(1 - std::max({specular.r, specular.g, specular.b}), 0.f);
        return diffuse * Color(left, left, left);
    }

    /// The paint's colour seen from the front, and half of it at a flat angle. Other materials stay as they are.
    static void SetCarPaintGlossColour(Material& material, const Color& colour) {
        if (material.Has("_PaintDiffuseColorF0")) {
            material.Set("_PaintDiffuseColorF0", colour);
            material.Set("_PaintDiffuseColorF90", (colour * Color(0.5f, 0.5f, 0.5f)).WithAlpha(1));
        }
    }
};

}  // namespace gridlane
