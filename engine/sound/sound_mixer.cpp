/*
 * Keeps named volumes in decibels and turns them into factors for the gain of sources.
 */
#include "engine/sound/sound_mixer.h"

#include <algorithm>
#include <cmath>

namespace engine {

DESCRIBED(SoundMixer)

bool SoundMixer::Set(std::string_view volume, float decibels) {
    auto found = std::ranges::find(volumes, volume, &Volume::name);
    if (found == volumes.end()) {
        return false;
    }
    found->decibels = decibels;
    return true;
}

float SoundMixer::Get(std::string_view volume) const {
    auto found = std::ranges::find(volumes, volume, &Volume::name);
    return found == volumes.end() ? 0 : found->decibels;
}

float SoundMixer::Factor(std::string_view volume) const {
    constexpr float kSilence = -80;
    float decibels = Get(volume);
    // Every 20 decibels less divide the factor by ten: -20 gives 0.1. An unknown volume counts as
    // 0 decibels, so its factor is 1.
    return decibels <= kSilence ? 0 : std::pow(10.f, decibels / 20);
}

}  // namespace engine
