// A recording that sources play.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

/// An asset: data/sounds/ButtonBack.ogg.
class SoundClip : public Object {
    DESCRIBE(SoundClip, Object, name)
public:
    std::string name;

    SoundClip() = default;
    /// `samples` has one value for each channel, side by side.
    SoundClip(int rate, int channels, std::vector<int16_t> samples);
    ~SoundClip() override;

    int Rate() const { return m_rate; }  // samples a second
    int Channels() const { return m_channels; }
    const std::vector<int16_t>& Samples() const { return m_samples; }
    float Seconds() const;

private:
    friend class SoundDevice;

    int m_rate = 1;
    int m_channels = 1;
    std::vector<int16_t> m_samples;
    mutable unsigned m_buffer = 0;  // that OpenAL has of it
    mutable int m_bufferOf = 0;     // the device that it was made for; 0: none yet
};

}  // namespace engine
