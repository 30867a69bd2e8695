#include "engine/sound/sound_clip.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

#include <cstdlib>
#include <memory>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/sound/sound_device.h"

namespace engine {

DESCRIBED(SoundClip)

namespace {

Assets::Maker Decode(const std::filesystem::path& file, const std::string&) {
    std::string content = File::Read(file).value_or("");
    int channels = 0;
    int rate = 0;
    short* samples = nullptr;
    int count = stb_vorbis_decode_memory(reinterpret_cast<const unsigned char*>(content.data()),
                                         static_cast<int>(content.size()), &channels, &rate, &samples);
    std::unique_ptr<short, decltype(&std::free)> freed(samples, &std::free);
    if (count <= 0) {
        throw std::runtime_error(file.string() + " holds no sound");
    }
    auto clip = std::make_shared<SoundClip>(rate, channels, std::vector<int16_t>(samples, samples + count * channels));
    return [clip] { return clip; };
}

const bool s_loadable = Assets::Register<SoundClip>({"sounds", {".ogg"}, &Decode});

}  // namespace

SoundClip::SoundClip(int rate, int channels, std::vector<int16_t> samples)
    : m_rate(rate), m_channels(channels), m_samples(std::move(samples)) {}

SoundClip::~SoundClip() {
    SoundDevice::Drop(*this);
}

float SoundClip::Seconds() const {
    return static_cast<float>(m_samples.size()) / static_cast<float>(m_rate * m_channels);
}

}  // namespace engine
