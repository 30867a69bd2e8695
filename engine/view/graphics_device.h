#pragma once

#include <string>

namespace engine {

/// What draws the game's pictures: a graphics card, or software in its place.
struct GraphicsDevice {
    std::string name{};
    std::string vendor{};
    std::string version{};  // the version of OpenGL
    int maxTextureSize = 0;
    int renderTargets = 0;  // how many targets can be drawn into at once
    bool isSoftware = false;
    float mostAnisotropy = 1;  // 1 where it is missing, or too slow to be used

    /// The device in use. Opens a window in memory when there is no window yet.
    static const GraphicsDevice& Get();
};

}  // namespace engine
