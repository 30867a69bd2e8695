// The loudspeakers or headphones that sounds are played on.
#pragma once

#include <cstdint>
#include <functional>
#include <span>

#include "engine/core/signal.h"

namespace engine {

class SoundClip;
class SoundSource;

/// Until it is opened, and where there is no device, all sources play in silence.
class SoundDevice {
public:
    /// From here on it looks for a device, now and then until there is one: headphones may be plugged in later. Sounds
    /// are heard as soon as one is found.
    static void Open();
    /// In place of a device, the listener gets all that sounds, as left and right samples at Spectrum::kRate: in each
    /// frame those of the time that has passed, though of no more than a second. Without a listener this ends.
    using Listener = std::function<void(std::span<const int16_t> samples)>;
    static void Record(Listener listener);
    /// Raised when another device has taken over from one that is gone.
    static Signal<>& Changed();
    /// How loud each frequency is in everything that sounds now: see Spectrum.
    static void ReadSpectrum(std::span<float> bins, int channel);

private:
    friend class SoundClip;
    friend class SoundSource;

    /// Makes a source heard from this frame on, until it no longer plays.
    static void Add(SoundSource& source);
    /// Silences a source at once. When it is added again it goes on where it was.
    static void Silence(SoundSource& source);

    static void JoinFrame();
    static void Run();
    static void ForgetVoices();
    static void LookAfterDevice(double now);
    static void Move(SoundSource& source, float seconds);
    static void Begin(SoundSource& source);
    static void Adjust(const SoundSource& source);
    static unsigned BufferOf(const SoundClip& clip);
    static void Drop(const SoundClip& clip);
};

}  // namespace engine
