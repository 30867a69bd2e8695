// The layers of all that a race shows. Templates name them by their numbers.
#pragma once

#include <cstdint>

namespace gridlane {

struct RaceLayers {
    static constexpr int kCars = 0;
    static constexpr int kGround = 8;      // and the road: not seen in its mirror
    static constexpr int kWeather = 9;     // only the post-effects camera sees it
    static constexpr int kParticles = 10;  // dust and spray: may be drawn at a lower resolution
    static constexpr int kSky = 11;
    static constexpr int kScenery = 12;
    static constexpr int kSmallScenery = 30;   // left out when it is far away
    static constexpr int kMediumScenery = 31;  // the same, a little farther

    static constexpr uint32_t Bit(int layer) { return 1u << layer; }
};

}  // namespace gridlane
