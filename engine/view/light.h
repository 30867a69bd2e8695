// What lies over the whole scene: light and fog.
#pragma once

#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace engine {

/// Shines from afar along its object's z axis. One at a time: of several the last one's word holds.
class Light : public Component {
    DESCRIBE(Light, Component, color, intensity)
public:
    Color color{0.9f, 0.88f, 0.84f};
    float intensity = 1;

protected:
    void OnLateFrame() override;
};

/// For all shaders that heed them.
class Surroundings {
public:
    static void SetAmbient(const Color& color);
    /// Begins at a distance and hides everything beyond another one, in metres.
    static void SetFog(const Color& color, float from, float to);
    static void ClearFog() { SetFog(Color(0, 0, 0), 0, 0); }
};

}  // namespace engine
