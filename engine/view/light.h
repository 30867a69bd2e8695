// What lies over the whole scene: light, shadow and fog.
#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace engine {

/// Shines along its object's z axis. Of the directional ones the last one's word holds for all shaders; spot lights
/// reach shaders through whoever collects them.
class Light : public Component {
    DESCRIBE(Light, Component, type, color, intensity, range, spotAngle)
public:
    NAMED_ENUM_IN_CLASS(Type, int, Directional, Spot)

    /// How it went into the lightmaps; kept for those who bake them.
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
    float range = 10;      // of a spot light, in metres
    float spotAngle = 30;  // of its whole cone, in degrees
    Baking baking;

    /// For a directional light: from the next frame on, whatever casts shadows then throws them on the space around
    /// those places. They are drawn once, into so many pixels, and cost no more than a look-up afterwards.
    void CastShadowsOn(std::vector<glm::vec3> places, int pixels);

    /// All enabled ones.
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
    float start = 0;        // for Linear: where it begins, and where nothing else is seen
    float end = 300;

    friend bool operator==(const Fog&, const Fog&) = default;
};

/// For all shaders that heed them.
class Surroundings {
public:
    static Color Ambient();
    static void SetAmbient(const Color& color);
    static const Fog& GetFog();
    static void SetFog(const Fog& fog);
    /// Its other values stay.
    static void SwitchFogOff();
};

}  // namespace engine
