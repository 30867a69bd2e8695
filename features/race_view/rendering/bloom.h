// The halo around lamps and whatever else is brighter than the picture can show.
#pragma once

#include <memory>

#include "engine/view/material.h"

namespace gridlane {

/// What is bright in a picture is shrunk step by step and enlarged again, which spreads it widely at little cost.
class Bloom {
public:
    static constexpr int k_maxPyramidSize = 16;

    /// As the loaded track wants it.
    struct Settings {
        bool enabledInTrack = false;
        float diffusion = 9;  // how far it spreads, up to 10
        float threshold = 0.95f;
        float thresholdSoftness = 0.3f;
        float clamp = 65472;
        bool debug = false;   // shows the halo alone
        bool screen = false;  // brightens towards white, in place of adding
    };
    static Settings s_settings;

    struct Steps {
        int iterations;
        float sampleScale;
    };
    /// For a first step of that size.
    static Steps StepsFor(glm::ivec2 size, float diffusion);

    /// Leaves the halo of the picture for all shaders as "_BloomTex". False, with an error, when its shader is missing.
    bool Run(const std::shared_ptr<RenderTexture>& picture);

private:
    static void PublishSettings(float sampleScale);

    std::shared_ptr<Material> m_bloomMaterial;
};

}  // namespace gridlane
