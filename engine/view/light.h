// What lies over the whole scene: light, shadow and fog.
#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace engine {

/// Shines along its object's z axis. If there are several directional lights, the last one counts for all shaders. Spot
/// lights reach shaders only through components that collect them.
class Light : public Component {
    DESCRIBE(Light, Component, type, color, intensity, range, spotAngle)
public:
    NAMED_ENUM_IN_CLASS(Type, int, Directional, Spot)

    /// How the light went into the lightmaps, as the baked data says. Drawing doesn't need it.
    struct Baking {
        int probeOcclusionLightIndex = -1;
        int occlusionMaskChannel = -1;
        int lightmapBakeType = 0;
        int mixedLightingMode = 0;
        bool isBaked = false;
        int shadowCasterMode = 0;
    };

    Type type = Type::Directional;
    Color color{0.9f, 0.88f, 0.84f};
    float intensity = 1;
    float range = 10;      // how far a spot light reaches, in metres
    float spotAngle = 30;  // the angle of a spot light's whole cone, in degrees
    Baking baking;

    /// For a directional light: from the next frame on, things that cast shadows throw them on the space around those
    /// places. The shadows are drawn once, into a map of so many pixels, and cost only a look-up afterwards.
    void CastShadowsOn(std::vector<glm::vec3> places, int pixels);

    /// All enabled lights.
    static const std::vector<Light*>& All();

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    std::vector<glm::vec3> m_shadowedPlaces;
    int m_shadowPixels = 0;
};

NAMED_ENUM(FogMode, int, Linear = 1, Exponential, ExponentialSquared)

struct Fog {
    bool isOn = false;
    Color color{0.5f, 0.5f, 0.5f};
    FogMode mode = FogMode::Linear;
    float density = 0.01f;  // for the exponential modes, per metre
    float start = 0;        // for Linear: metres at which fog begins, and at which it hides everything
    float end = 300;

    friend bool operator==(const Fog&, const Fog&) = default;
};

/// The ambient light and the fog, for all shaders that use them.
class Surroundings {
public:
    static Color Ambient();
    static void SetAmbient(const Color& color);
    static const Fog& GetFog();
    static void SetFog(const Fog& fog);
    /// Switches the fog off and keeps its other values.
    static void SwitchFogOff();
};

}  // namespace engine
