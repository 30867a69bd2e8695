/*
 * Turns Ogg Vorbis content into a clip whose rate, channels and length are known at once, while
 * the samples wait for the first call of Samples. The asset loader makes that call itself unless
 * runs are to be repeatable, so the first playback needn't wait for decoding. Decoding uses up the
 * compressed content.
 */
#include "engine/sound/sound_clip.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

#include <memory>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "engine/sound/sound_device.h"

namespace engine {

DESCRIBED(SoundClip)

namespace {

using Decoder = std::unique_ptr<stb_vorbis, decltype(&stb_vorbis_close)>;

Decoder DecoderOf(const std::string& vorbis) {
    const auto* bytes = reinterpret_cast<const unsigned char*>(vorbis.data());
    return {stb_vorbis_open_memory(bytes, static_cast<int>(vorbis.size()), nullptr, nullptr), &stb_vorbis_close};
}

Assets::Maker ReadClip(const std::filesystem::path& file, const std::string&) {
    auto clip = std::make_shared<SoundClip>(File::Read(file).value_or(""));
    if (!Workers::AreRepeatable()) {  // tests make no sound
        clip->Samples();
    }
    return [clip] { return clip; };
}

const bool s_loadable = Assets::Register<SoundClip>({"sounds", {".ogg"}, &ReadClip});

}  // namespace

SoundClip::SoundClip(int rate, int channels, std::vector<int16_t> samples)
    : m_rate(rate), m_channels(channels), m_count(samples.size()), m_samples(std::move(samples)) {}

SoundClip::SoundClip(std::string vorbis) : m_vorbis(std::move(vorbis)) {
    if (Decoder decoder = DecoderOf(m_vorbis)) {
        stb_vorbis_info info = stb_vorbis_get_info(decoder.get());
        m_rate = static_cast<int>(info.sample_rate);
        m_channels = info.channels;
        // The decoder counts samples per channel: one second of stereo at 44100 gives 88200 here.
        // Without a decoder the count stays 0, so a file that can't be read, which arrives as an
        // empty string, also ends in the exception below.
        m_count = static_cast<size_t>(m_channels) * stb_vorbis_stream_length_in_samples(decoder.get());
    }
    if (m_count == 0) {
        throw std::runtime_error("The file holds no sound");
    }
}

SoundClip::~SoundClip() {
    SoundDevice::Drop(*this);
}

const std::vector<int16_t>& SoundClip::Samples() const {
    // The content is taken out before decoding, so this happens once. A clip made from samples has
    // none and skips it.
    if (std::string vorbis = std::exchange(m_vorbis, {}); !vorbis.empty()) {
        m_samples.resize(m_count);
        stb_vorbis_get_samples_short_interleaved(DecoderOf(vorbis).get(), m_channels, m_samples.data(),
                                                 static_cast<int>(m_count));
    }
    return m_samples;
}

float SoundClip::Seconds() const {
    // The count covers all channels, so both divide it: 88200 / (44100 * 2) is one second.
    return static_cast<float>(m_count) / static_cast<float>(m_rate * m_channels);
}

}  // namespace engine
