/*
 * Gives C++ code one shared set of constants for the names of shader values, so that drawing code
 * needn't repeat the strings. Each string must match the name that the shader declares, which the
 * C++ compiler can't check.
 */
#pragma once

#include "engine/view/shader_value.h"

namespace gridlane {

/// The values for all shaders that bloom and waves change in every frame.
struct ShaderIDs {
    static inline const ValueId SampleScale = "_SampleScale";
    static inline const ValueId Threshold = "_Threshold";
    static inline const ValueId Params = "_Params";
    static inline const ValueId BloomTex = "_BloomTex";
    static inline const ValueId BloomColour = "_BloomColour";

    // Waves A, B and C have an offset, a fade and an edge fade each, but there is a single time.
    static inline const ValueId kWaveAOffset = "_WaveAOffset";
    static inline const ValueId kWaveBOffset = "_WaveBOffset";
    static inline const ValueId kWaveCOffset = "_WaveCOffset";
    static inline const ValueId kWaveAFade = "_WaveAFade";
    static inline const ValueId kWaveBFade = "_WaveBFade";
    static inline const ValueId kWaveCFade = "_WaveCFade";
    static inline const ValueId kWaveAEdgeFade = "_WaveAEdgeFade";
    static inline const ValueId kWaveBEdgeFade = "_WaveBEdgeFade";
    static inline const ValueId kWaveCEdgeFade = "_WaveCEdgeFade";
    static inline const ValueId kWaveTime = "_WaveTime";
};

}  // namespace gridlane
