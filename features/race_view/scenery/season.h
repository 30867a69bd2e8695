// The look that a scenery gives to any track: the colours of sky and land, and the plants that grow there.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace gridlane {

/// All colours between two.
struct Shades {
    Color from{};
    Color to{};
    MEMBERS(Shades, from, to)

    Color At(float share) const { return Mix(from, to, std::clamp(share, 0.f, 1.f)); }
};

/// Each scenery's template has its own values. The haze on the horizon is the fog of its TrackRenderSettings.
class Season : public Component {
    DESCRIBE(Season, Component, zenith, sunGlow, clouds, cloudiness, skyLight, groundLight, isNight, lampLight, grass,
             soil, sand, paving, rock, leaves, needles, water, hasSnow, snowLine, mountains, roles)
public:
    /// A name that plans use for props, with the meshes that it stands for in this season. The list is empty when the
    /// season has no such props.
    struct Role {
        std::string name{};
        std::vector<std::string> meshes{};
        MEMBERS(Role, name, meshes)
    };

    /// Null when `name` is the name of a mesh.
    const Role* FindRole(const std::string& name) const;

    Color zenith;
    Color sunGlow;  // the haze in the direction of the sun
    Shades clouds;  // in the shade, and in the sun
    float cloudiness = 0.4f;
    Color skyLight;  // the light in the shadows, from above and from below
    Color groundLight;
    bool isNight = false;  // whether lamps and windows are lit
    Color lampLight;

    Shades grass;
    Shades soil;
    Shades sand;
    Shades paving;
    Shades rock;
    std::vector<Color> leaves;
    Shades needles;
    Shades water;           // in shallow and in deep water
    bool hasSnow = false;   // on the ground, and on everything that faces up
    float snowLine = 1000;  // height above the road
    float mountains = 0;    // their minimum height, whatever the plan says
    std::vector<Role> roles;

    static constexpr Shades kSnow{0xDDE6F2_rgb, 0xF8FAFD_rgb};
};

}  // namespace gridlane
