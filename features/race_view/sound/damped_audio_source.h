// One recording of an engine, whose volume never jumps.
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/sound/sound_source.h"

namespace gridlane {

/// Beside a sound source, which rests while it is silent.
class DampedAudioSource : public Component {
    DESCRIBE(DampedAudioSource, Component, m_damping, m_startPitch, m_stopPitch, m_volume)
public:
    Ref<SoundSource> AudioSource() const { return m_audioSource; }

    /// That it is on its way to.
    float Volume() const { return m_targetVolume; }
    /// A share of its own.
    void SetVolume(float share);

    /// From 0, the lowest pitch, to 1, the highest.
    void SetPitchFactor(float factor);
    float MinPitch() const { return m_startPitch; }
    float MaxPitch() const { return m_stopPitch; }
    void SetPitches(float minPitch, float maxPitch);

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    float m_damping = 1;  // seconds from silence to full volume
    float m_startPitch = 0.9f;
    float m_stopPitch = 1.1f;
    float m_volume = 1;

    Ref<SoundSource> m_audioSource;
    float m_targetVolume = 0;
    float m_pitchFactor = 0;
};

}  // namespace gridlane
