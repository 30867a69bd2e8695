/*
 * Reads a sound spectrum each frame, smooths it bin by bin and draws it as a chain of thin boxes.
 * OnFrame updates the damped values and marks the graphic as changed; Build reads only the damped
 * values.
 */
#include "tools/engine_tuning/audio_clip_spectrum.h"

#include "engine/sound/sound_device.h"
#include "engine/view/atlas.h"

namespace gridlane {

DESCRIBED(AudioClipSpectrum)

std::shared_ptr<SoundClip> AudioClipSpectrum::AudioClip() const {
    return Owner().Find<SoundSource>()->Clip();
}

void AudioClipSpectrum::SetAudioClip(std::shared_ptr<SoundClip> clip) const {
    SoundSource& source = *Owner().Find<SoundSource>();
    source.Stop();
    source.SetClip(std::move(clip));
    source.Play();
}

void AudioClipSpectrum::OnFrame() {
    if (Ref<SoundSource> source = Owner().Find<SoundSource>()) {
        source->ReadSpectrum(m_spectrum, m_channel);
    } else {
        SoundDevice::ReadSpectrum(m_spectrum, m_channel);
    }
    // The part of the gap closed in this frame: 0.02 s at a damping of 0.1 s closes a fifth. The
    // clamp keeps a long frame from overshooting.
    float share = std::clamp(Clock::UnscaledFrameTime() / m_damping, 0.f, 1.f);
    for (size_t i = 0; i < kBins; ++i) {
        m_dampedSpectrum[i] += (m_spectrum[i] - m_dampedSpectrum[i]) * share;
    }
    MarkChanged();
}

void AudioClipSpectrum::Build(QuadList& quads) {
    glm::vec2 white = Atlas::Shared().White();
    auto point = [&](size_t bin) {
        return m_scale * glm::vec2(static_cast<float>(bin) / kBins, m_dampedSpectrum[bin]);
    };
    for (size_t i = 0; i + 1 < kBins; ++i) {
        glm::vec2 from = point(i);
        glm::vec2 to = point(i + 1);
        // Min and abs keep the box's size positive where the line falls, and the extra 2 keeps a
        // level stretch from having no height.
        quads.Add({glm::min(from, to), glm::abs(to - from) + glm::vec2(0, 2)}, glm::vec4(white, white),
                  m_color.ToBytes());
    }
}

}  // namespace gridlane
