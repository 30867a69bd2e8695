/*
 * Moves the volume of a sound source towards a target, by a limited step in each frame. SetVolume
 * sets the target and wakes the component. OnFrame puts it back to sleep once the target is
 * reached.
 */
#include "features/race_view/sound/damped_audio_source.h"

namespace gridlane {

DESCRIBED(DampedAudioSource)

void DampedAudioSource::OnCreated() {
    m_audioSource = Owner().Find<SoundSource>();
    SetEnabled(false);
}

void DampedAudioSource::SetVolume(float share) {
    if (std::exchange(m_targetVolume, m_volume * share) != m_volume * share && m_audioSource) {
        SetEnabled(true);
        m_audioSource->SetEnabled(true);
    }
}

void DampedAudioSource::SetPitchFactor(float factor) {
    m_pitchFactor = factor;
    if (m_audioSource) {
        // Factors outside 0 to 1 are normal: EngineAudio::Mix passes them for recordings whose
        // band is not at the current revs.
        m_audioSource->SetPitch(glm::mix(m_startPitch, m_stopPitch, std::clamp(factor, 0.f, 1.f)));
    }
}

void DampedAudioSource::SetPitches(float minPitch, float maxPitch) {
    m_startPitch = minPitch;
    m_stopPitch = maxPitch;
    SetPitchFactor(m_pitchFactor);
}

void DampedAudioSource::OnFrame() {
    SoundSource& source = *m_audioSource;
    if (source.Volume() == m_targetVolume) {
        SetEnabled(false);
    }
    float step = Clock::FrameTime() / m_damping;
    // This lands exactly on the target, as the comparison above needs. With a damping of 1, a
    // frame of 0.02 s changes the volume by up to 0.02.
    source.SetVolume(std::clamp(m_targetVolume, source.Volume() - step, source.Volume() + step));
    if (source.IsPlaying() && source.Volume() == 0) {
        // The layers of an engine fall silent a frame apart. They all begin anew together, or they would weaken each
        // other from then on.
        source.Stop();
        source.SetEnabled(false);
    } else if (!source.IsPlaying() && source.Volume() > 0) {
        source.Play();
    }
}

}  // namespace gridlane
