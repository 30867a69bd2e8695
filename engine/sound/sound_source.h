// Plays one clip at a time.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/scene/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_mixer.h"

namespace engine {

/// Time passes for it also where there is no sound device: it plays in silence, and ends.
/// Switched off, it is silent and doesn't count as playing; switched on again it goes on where it was.
class SoundSource : public Component {
    DESCRIBE(SoundSource, Component, clip, volume, pitch, pan, loops, playsAtOnce, mixer, mixerVolume, Play, Pause,
             Stop)
public:
    const std::shared_ptr<SoundClip>& Clip() const { return clip; }
    /// Another clip stops the present one; none leaves the source without any.
    void SetClip(std::shared_ptr<SoundClip> newClip);

    /// From 0 to 1.
    float Volume() const { return volume; }
    void SetVolume(float newVolume) { volume = newVolume; }
    /// 2 is an octave higher and twice as fast.
    float Pitch() const { return pitch; }
    void SetPitch(float newPitch) { pitch = newPitch; }
    /// From -1 (left) to 1 (right). Only clips with one channel can be moved.
    float Pan() const { return pan; }
    void SetPan(float newPan) { pan = newPan; }
    bool Loops() const { return loops; }
    void SetLoops(bool isLoop) { loops = isLoop; }
    /// Which volume of which mixer it follows.
    void SetMixer(std::shared_ptr<SoundMixer> newMixer, std::string newVolume);

    /// From its start, or from where it was paused.
    void Play();
    void Pause();
    void Stop();
    /// Not while it is paused, nor once it has ended.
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
    /// Adds what was heard of it just before now.
    void AddHeard(std::span<float> samples, int channel) const;

    std::shared_ptr<SoundClip> clip;
    float volume = 1;
    float pitch = 1;
    float pan = 0;
    bool loops = false;
    bool playsAtOnce = false;  // as soon as its object is there
    std::shared_ptr<SoundMixer> mixer;
    std::string mixerVolume;

    bool m_isPlaying = false;
    float m_position = 0;
    bool m_hasBegun = false;  // since it was played or switched on
    unsigned m_voice = 0;     // that OpenAL plays it with; 0: none
};

}  // namespace engine
