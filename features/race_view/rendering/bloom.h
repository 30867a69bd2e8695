// The glow around lamps and everything else that is brighter than the picture can show.
#pragma once

#include <memory>

#include "engine/view/material.h"

namespace gridlane {

class TrackRenderSettings;

/// The bright parts of a picture are made smaller step by step and then larger again. This spreads them widely and
/// takes little time.
class Bloom {
public:
    static constexpr int k_maxPyramidSize = 16;

    struct Steps {
        int iterations;
        float sampleScale;
    };
    /// How many steps a picture needs whose first step has that size.
    static Steps StepsFor(glm::ivec2 size, float diffusion);

    /// Passes the picture's glow to all shaders as "_BloomTex". Without its shader it logs an error and returns false.
    bool Run(const std::shared_ptr<RenderTexture>& picture, const TrackRenderSettings& mood);

private:
    std::shared_ptr<Material> m_bloomMaterial;
};

}  // namespace gridlane
