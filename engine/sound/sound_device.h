// What makes sounds heard.
#pragma once

#include <span>

#include "engine/core/signal.h"

namespace engine {

/// Until it is opened, and where there is nothing to play on, all sources play in silence.
class SoundDevice {
public:
    static void Open();
    /// Another device has taken over from one that is gone.
    static Signal<>& Changed();
    /// Of all that sounds now: see SoundSource::ReadSpectrum.
    static void ReadSpectrum(std::span<float> bins, int channel);
};

}  // namespace engine
