/*
 * Keeps the state of a source, which the device reads in each frame to advance the position and to
 * begin or release the voice. Pause and Stop change only that state, so the voice falls silent in
 * the device's next run, while SetClip and switching off silence it at once.
 */
#include "engine/sound/sound_source.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/sound_device.h"
#include "engine/sound/spectrum.h"

namespace engine {

DESCRIBED(SoundSource)

void SoundSource::SetClip(std::shared_ptr<SoundClip> newClip) {
    if (newClip != clip) {
        Stop();
        // The voice still plays the old clip's buffer, so it must go before the clip is let go.
        SoundDevice::Silence(*this);
        clip = std::move(newClip);
    }
}

void SoundSource::SetMixer(std::shared_ptr<SoundMixer> newMixer, std::string newVolume) {
    mixer = std::move(newMixer);
    mixerVolume = std::move(newVolume);
}

void SoundSource::Play() {
    if (clip) {
        m_isPlaying = true;
        SoundDevice::Add(*this);
    }
}

void SoundSource::Pause() {
    m_isPlaying = false;
    // Sends the source through the device's Begin again, which releases the old voice. Played
    // again before that, it gets a new voice at its position.
    m_hasBegun = false;
}

void SoundSource::Stop() {
    Pause();
    m_position = 0;
}

void SoundSource::OnEnabled() {
    if (m_isPlaying || playsAtOnce) {
        Play();
    }
}

void SoundSource::OnDisabled() {
    // This leaves m_isPlaying set, by which OnEnabled knows that it has to go on.
    SoundDevice::Silence(*this);
}

void SoundSource::OnPause(bool paused) {
    if (paused) {
        SoundDevice::Silence(*this);
    } else {
        SoundDevice::Add(*this);
    }
}

float SoundSource::Gain() const {
    return std::clamp(volume, 0.f, 1.f) * (mixer ? mixer->Factor(mixerVolume) : 1);
}

void SoundSource::ReadSpectrum(std::span<float> bins, int channel) const {
    Spectrum::Read(bins, [&](std::span<float> samples) { AddHeard(samples, channel); });
}

void SoundSource::AddHeard(std::span<float> samples, int channel) const {
    if (!IsPlaying()) {
        return;
    }
    const std::vector<int16_t>& played = clip->Samples();
    int channels = clip->Channels();
    auto rate = static_cast<float>(clip->Rate());
    auto count = static_cast<int64_t>(played.size()) / channels;
    float step = rate * pitch / Spectrum::kRate;
    float gain = Gain() / 32768;
    // The samples end at the present position, so reading starts that far back. A clip at 22050
    // and pitch 1 moves half a sample per step.
    float place = m_position * rate - step * static_cast<float>(samples.size());
    for (float& sample : samples) {
        auto index = static_cast<int64_t>(std::floor(place));
        // The remainder of a negative index is negative, hence the second one: -3 of 10 becomes 7.
        index = loops ? (index % count + count) % count : index;
        if (index >= 0 && index < count) {
            sample += gain * played[static_cast<size_t>(index * channels + std::min(channel, channels - 1))];
        }
        place += step;
    }
}

}  // namespace engine
