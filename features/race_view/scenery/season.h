// What one scenery makes of any track: the colours of sky and land, and what grows there.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/view/color.h"

namespace gridlane {

/// Two colours, and all between them.
struct Shades {
    Color from{};
    Color to{};
    MEMBERS(Shades, from, to)

    Color At(float share) const { return Mix(from, to, std::clamp(share, 0.f, 1.f)); }
};

/// Authored in a scenery's template. The haze on the horizon is the fog of its TrackRenderSettings.
class Season : public Component {
    DESCRIBE(Season, Component, zenith, sunGlow, clouds, cloudiness, skyLight, groundLight, isNight, lampLight, grass,
             soil, sand, paving, rock, leaves, needles, water, hasSnow, snowLine, mountains, roles)
public:
    /// A name that plans use for props, and the meshes that it stands for here; none for what is missing here.
    struct Role {
        std::string name{};
        std::vector<std::string> meshes{};
        MEMBERS(Role, name, meshes)
    };

    /// Null for a name that is a mesh's own.
    const Role* FindRole(const std::string& name) const;

    Color zenith;
    Color sunGlow;  // of the haze towards the sun
    Shades clouds;  // in shadow and in the sun
    float cloudiness = 0.4f;
    Color skyLight;  // what falls into the shadows, from above and from below
    Color groundLight;
    bool isNight = false;  // lamps and windows shine
    Color lampLight;

    Shades grass;
    Shades soil;
    Shades sand;
    Shades paving;
    Shades rock;
    std::vector<Color> leaves;
    Shades needles;
    Shades water;           // shallow and deep
    bool hasSnow = false;   // on the ground, and on all that faces upwards
    float snowLine = 1000;  // above the road
    float mountains = 0;    // so high at least, whatever the plan says
    std::vector<Role> roles;

    static constexpr Shades kSnow{0xDDE6F2_rgb, 0xF8FAFD_rgb};
};

}  // namespace gridlane
