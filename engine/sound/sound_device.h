// What makes sounds heard.
#pragma once

#include <span>

#include "engine/core/signal.h"

namespace engine {

class SoundClip;
class SoundSource;

/// Until it is opened, and where there is nothing to play on, all sources play in silence.
class SoundDevice {
public:
    /// Sounds are heard as soon as a device is found.
    static void Open();
    /// Another device has taken over from one that is gone.
    static Signal<>& Changed();
    /// Of all that sounds now: see Spectrum.
    static void ReadSpectrum(std::span<float> bins, int channel);

private:
    friend class SoundClip;
    friend class SoundSource;

    /// Heard from this frame on, until it no longer plays.
    static void Add(SoundSource& source);
    /// At once. When it is added again it goes on where it was.
    static void Silence(SoundSource& source);

    static void JoinFrame();
    static void Run();
    static void LookAfterDevice(double now);
    static void Move(SoundSource& source, float seconds);
    static void Begin(SoundSource& source);
    static void Adjust(const SoundSource& source);
    static unsigned BufferOf(const SoundClip& clip);
    static void Drop(const SoundClip& clip);
};

}  // namespace engine
