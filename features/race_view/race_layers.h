// The layers of everything that a race shows. Templates refer to them by their numbers.
#pragma once

#include <cstdint>

namespace gridlane {

struct RaceLayers {
    static constexpr int kCars = 0;
    static constexpr int kGround = 8;      // the ground and the road, which don't appear in reflections
    static constexpr int kWeather = 9;     // shown only by the post-effects camera
    static constexpr int kParticles = 10;  // dust and spray, which may be drawn at a lower resolution
    static constexpr int kSky = 11;
    static constexpr int kScenery = 12;
    static constexpr int kSmallScenery = 30;   // hidden when it is far away
    static constexpr int kMediumScenery = 31;  // hidden too, but only farther away

    static constexpr uint32_t Bit(int layer) { return 1u << layer; }
};

}  // namespace gridlane
