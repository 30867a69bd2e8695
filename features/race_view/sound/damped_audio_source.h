// One recording of an engine. Its volume changes only smoothly.
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/sound/sound_source.h"

namespace gridlane {

/// Belongs to a sound source, which is stopped while it is silent.
class DampedAudioSource : public Component {
    DESCRIBE(DampedAudioSource, Component, m_damping, m_startPitch, m_stopPitch, m_volume)
public:
    Ref<SoundSource> AudioSource() const { return m_audioSource; }

    /// The volume that it is changing to.
    float Volume() const { return m_targetVolume; }
    /// `share` is relative to this recording's own volume.
    void SetVolume(float share);

    /// `factor` goes from 0 for the lowest pitch to 1 for the highest.
    void SetPitchFactor(float factor);
    float MinPitch() const { return m_startPitch; }
    float MaxPitch() const { return m_stopPitch; }
    void SetPitches(float minPitch, float maxPitch);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    float m_damping = 1;  // how many seconds it takes from silence to full volume
    float m_startPitch = 0.9f;
    float m_stopPitch = 1.1f;
    float m_volume = 1;

    Ref<SoundSource> m_audioSource;
    float m_targetVolume = 0;
    float m_pitchFactor = 0;
};

}  // namespace gridlane
