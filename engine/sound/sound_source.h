// Plays one clip at a time.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/scene/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"

namespace engine {

/// It also plays where there is no sound device, in silence, and ends after the same time. Switched off, it is silent
/// and doesn't count as playing; switched on again, it goes on where it was.
class SoundSource : public Component {
    DESCRIBE(SoundSource, Component, clip, volume, pitch, pan, loops, playsAtOnce, mixer, mixerVolume, Play, Pause,
             Stop)
public:
    const std::shared_ptr<SoundClip>& Clip() const { return clip; }
    /// Takes another clip, or none; the present one stops. Setting the same clip again changes nothing.
    void SetClip(std::shared_ptr<SoundClip> newClip);

    /// From 0 to 1.
    float Volume() const { return volume; }
    void SetVolume(float newVolume) { volume = newVolume; }
    /// A pitch of 2 sounds an octave higher and plays twice as fast.
    float Pitch() const { return pitch; }
    void SetPitch(float newPitch) { pitch = newPitch; }
    /// From -1 (left) to 1 (right). Only clips with one channel can be moved.
    float Pan() const { return pan; }
    void SetPan(float newPan) { pan = newPan; }
    bool Loops() const { return loops; }
    void SetLoops(bool isLoop) { loops = isLoop; }
    /// Which volume of which mixer it follows.
    void SetMixer(std::shared_ptr<SoundMixer> newMixer, std::string newVolume);

    /// Plays the clip from its start, or from where it was paused.
    void Play();
    void Pause();
    void Stop();
    /// Whether it plays now. False while it is paused, and once it has ended.
    bool IsPlaying() const { return m_isPlaying && IsActiveAndEnabled(); }
    /// Seconds of the clip that have been played.
    float Position() const { return m_position; }

    /// How loud each frequency sounds now: see Spectrum.
    void ReadSpectrum(std::span<float> bins, int channel) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPause(bool paused) override;

private:
    friend class SoundDevice;

    float Gain() const;
    /// Adds the latest samples that were heard from this source to the given ones.
    void AddHeard(std::span<float> samples, int channel) const;

    std::shared_ptr<SoundClip> clip;
    float volume = 1;
    float pitch = 1;
    float pan = 0;
    bool loops = false;
    bool playsAtOnce = false;  // begins to play as soon as its object is active
    std::shared_ptr<SoundMixer> mixer;
    std::string mixerVolume;

    bool m_isPlaying = false;
    float m_position = 0;
    bool m_hasBegun = false;  // whether the device has begun to play it
    unsigned m_voice = 0;     // OpenAL's source that plays it; 0: none
};

}  // namespace engine
