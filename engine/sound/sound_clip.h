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
    /// `samples` holds the channels interleaved: one value for each channel, then the next ones.
    SoundClip(int rate, int channels, std::vector<int16_t> samples);
    /// Made from the content of an Ogg Vorbis file, which is decoded when its samples are first needed. Throws when it
    /// is no sound.
    explicit SoundClip(std::string vorbis);
    ~SoundClip() override;

    int Rate() const { return m_rate; }  // samples a second
    int Channels() const { return m_channels; }
    const std::vector<int16_t>& Samples() const;
    float Seconds() const;

private:
    friend class SoundDevice;

    int m_rate = 1;
    int m_channels = 1;
    size_t m_count = 0;            // number of samples, all channels together
    mutable std::string m_vorbis;  // the file's content until it is decoded
    mutable std::vector<int16_t> m_samples;
    mutable unsigned m_buffer = 0;  // OpenAL's copy of the samples
    mutable int m_bufferOf = 0;     // number of the device that has the buffer; 0: none yet
};

}  // namespace engine
