#pragma once

#include "engine/assets/assets.h"
#include "engine/view/material.h"

namespace gridlane {

/// Helpers for materials and colours in the shaders of the race.
class ShaderUtils {
public:
    /// Creates the material unless it exists. Returns false when the shader is missing.
    static bool MakeMaterialOnce(std::shared_ptr<Material>& material, const char* shaderName) {
        if (!material) {
            std::shared_ptr<Shader> shader = Assets::Get<Shader>(shaderName);
            material = shader ? std::make_shared<Material>(shader) : nullptr;
        }
        return material != nullptr;
    }

    /// Converts a colour from the screen to an amount of light. The result is an approximation.
    static Color ToLinear(const Color& colour) { return ToLinear(colour, colour.a); }
    static Color ToLinear(const Color& colour, float alpha) { return (colour * colour).WithAlpha(alpha); }

    /// Light that a surface reflects like a mirror isn't scattered as well.
    static Color EnergyConserve(const Color& diffuse, const Color& specular) {
        float left = std::max(1 - std::max({specular.r, specular.g, specular.b}), 0.f);
        return diffuse * Color(left, left, left);
    }

    /// Sets the colour of the paint as seen from the front. At a flat angle it is half as bright. Has no effect on
    /// materials without car paint.
    static void SetCarPaintGlossColour(Material& material, const Color& colour) {
        if (material.Has("_PaintDiffuseColorF0")) {
            material.Set("_PaintDiffuseColorF0", colour);
            material.Set("_PaintDiffuseColorF90", (colour * Color(0.5f, 0.5f, 0.5f)).WithAlpha(1));
        }
    }
};

}  // namespace gridlane
