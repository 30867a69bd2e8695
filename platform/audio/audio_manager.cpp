/*
 * Turns audio events into sounds, music and volume changes. Creation reads the saved volumes,
 * builds the dictionaries of clips by name, and subscribes to the events. A one-shot sound goes
 * straight to a channel. Music has a single source, so changing tracks takes several steps:
 * OnPlayMusic waits for the clip if necessary, StartTrack decides between starting and fading, and
 * OnFrame moves the fade along and swaps the clips when the old track has faded out. The fade
 * flags and the next clip carry the state between these calls.
 */
#include "platform/audio/audio_manager.h"

#include "contracts/audio/audio_event_code.h"
#include "contracts/game/module_table.h"
#include "engine/program/clock.h"
#include "engine/sound/sound_device.h"
#include "engine/ui/control.h"
#include "foundation/events/event_router.h"
#include "foundation/maths/curve_utils.h"
#include "platform/audio/play_sound.h"
#include "platform/audio/sound_table.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(AudioManager)

static const bool s_registered = ModuleTable::Register<AudioManager>();

void AudioManager::OnCreated() {
    m_musicVolume = CorvexPlayerPrefs::GetFloat(k_musicVolumeKey, 1);
    m_sfxVolume = CorvexPlayerPrefs::GetFloat(k_sfxVolumeKey, 1);
    m_musicDict = MakeDictionary(m_musicClips);
    m_soundDict = MakeDictionary(m_soundClips);
    // merge leaves existing entries alone, so a clip from m_soundClips wins over one of the same
    // name in SoundTable.
    m_soundDict.merge(MakeDictionary(SoundTable::AllClips()));
    m_eventSubscriptions.Listen(this, {AudioEventCode::Play_Music}, &AudioManager::OnPlayMusic);
    m_eventSubscriptions.Listen(this, {AudioEventCode::Stop_Music}, &AudioManager::OnStopMusic);
    m_eventSubscriptions.Listen(this, {AudioEventCode::Play_OneShotSound}, &AudioManager::OnPlayOneShotSound);
    m_eventSubscriptions.Listen(this, {AudioEventCode::Set_Music_Volume}, &AudioManager::OnSetMusicVolume);
    m_eventSubscriptions.Listen(this, {AudioEventCode::Set_SFX_Volume}, &AudioManager::OnSetSFXVolume);
    Control::AnyClicked().Add(this, &AudioManager::OnControlClicked);
    // The volumes travel as events, so the subscriptions above must exist for this manager to hear
    // them and set its mixer.
    TellVolumes();
    SoundDevice::Changed().Add(this, [] { TellVolumes(); });
}

/// If several clips have the same name, the first one counts.
AudioManager::Dictionary AudioManager::MakeDictionary(const std::vector<AudioClipDescription>& clips) {
    Dictionary dictionary;
    for (const AudioClipDescription& clip : clips) {
        // The entry is made with a null pointer first, so that no resource is created and
        // initialised for a duplicate name.
        auto [entry, isNew] = dictionary.try_emplace(clip.m_soundID, nullptr);
        if (isNew) {
            entry->second = std::make_shared<AudioResource>(clip);
            entry->second->Init();
        }
    }
    return dictionary;
}

std::shared_ptr<AudioResource> AudioManager::Find(const Dictionary& dictionary, const std::string& id) {
    auto entry = dictionary.find(id);
    return entry == dictionary.end() ? nullptr : entry->second;
}

// ---- Volumes

void AudioManager::TellVolumes() {
    Route(AudioEventCode::Set_Music_Volume, m_musicVolume);
    Route(AudioEventCode::Set_SFX_Volume, m_sfxVolume);
}

void AudioManager::OnSetMusicVolume(float volume) {
    m_musicVolume = volume;
    ApplyVolume(k_musicVolumeKey, volume);
    // Pausing keeps the clip in the source. When the same track is asked for again later,
    // StartTrack finds it there and fades it in.
    if (volume <= 0) {
        m_settings.m_musicSource->Pause();
    }
}

void AudioManager::OnSetSFXVolume(float volume) {
    m_sfxVolume = volume;
    ApplyVolume(k_sfxVolumeKey, volume);
}

void AudioManager::ApplyVolume(const char* key, float volume) {
    constexpr float kSilence = -80;  // decibels
    m_settings.m_masterMixer->Set(key, volume > 0 ? volume : kSilence);
    // Both volumes are saved whichever of them changed. The handlers therefore set their member
    // before they call this; otherwise the old value would be written.
    CorvexPlayerPrefs::SetFloat(k_musicVolumeKey, m_musicVolume);
    CorvexPlayerPrefs::SetFloat(k_sfxVolumeKey, m_sfxVolume);
}

// ---- Sounds

/// Plays the click of a button. Input comes first in a frame, so if a sound was played in this frame already, it is the
/// button's own answer and replaces the click.
void AudioManager::OnControlClicked(std::string sound) {
    if (m_frameOfLastSound == Clock::Frame()) {
        return;
    }
    // An empty name stands for the usual click, "None" for silence, and anything else is the name
    // of a sound.
    if (sound.empty()) {
        PlaySound(SoundClipName::ButtonForward);
    } else if (sound != "None") {
        Route(AudioEventCode::Play_OneShotSound, sound);
    }
}

void AudioManager::OnPlayOneShotSound(const Param& parameter) {
    // Noted before the lookup, so a request for an unknown sound also suppresses the click in this
    // frame.
    m_frameOfLastSound = Clock::Frame();
    AudioEventParams sound = AudioEventParams::Of(parameter);
    std::shared_ptr<AudioResource> resource = Find(m_soundDict, sound.m_id);
    if (!resource || m_settings.m_soundChannels.empty()) {
        return;
    }
    // A channel number beyond the list falls to the last channel: with 3 channels, number 4
    // becomes min(4, 2) = 2. The list must not be empty here, because size() - 1 would wrap
    // around.
    auto channel = std::min(static_cast<size_t>(resource->Channel()), m_settings.m_soundChannels.size() - 1);
    m_settings.m_soundChannels[channel]->PlayOneShotSound(*resource, resource->Volume() * sound.m_volume,
                                                          resource->Pitch() * sound.m_pitch);
}

// ---- Music

void AudioManager::OnPlayMusic(const Param& parameter) {
    // While music is off, a request is dropped and not kept for later.
    if (m_musicVolume <= 0) {
        return;
    }
    AudioEventParams music = AudioEventParams::Of(parameter);
    std::shared_ptr<AudioResource> resource = Find(m_musicDict, music.m_id);
    if (!resource) {
        return;
    }
    float volume = resource->Volume() * music.m_volume;
    // The newest request replaces one that still waits for its clip. An unknown name has returned
    // above and leaves the waiting one alone.
    m_wantedMusic.clear();
    if (const std::shared_ptr<SoundClip>& clip = resource->Clip()) {
        StartTrack(clip, volume, music.m_pitch);
        return;
    }
    m_wantedMusic = music.m_id;
    resource->NotifyWhenReady(
        [self = Ref(this), id = music.m_id, volume, pitch = music.m_pitch](const std::shared_ptr<SoundClip>& clip,
                                                                           int) {
            // If track A is requested and then B while both are loading, m_wantedMusic holds B, so
            // the late clip of A is ignored. The volume is checked again because it may have been
            // turned down during the wait.
            if (self && self->m_wantedMusic == id && m_musicVolume > 0) {
                self->m_wantedMusic.clear();
                self->StartTrack(clip, volume, pitch);
            }
        },
        0);
}

void AudioManager::StartTrack(const std::shared_ptr<SoundClip>& clip, float volume, float pitch) {
    SoundSource& source = *m_settings.m_musicSource;
    // Must be read before the flags are cleared in the next line; the first case below depends on
    // it.
    bool wasFading = m_musicFadingOut || m_musicFadingIn;
    m_musicFadingOut = m_musicFadingIn = false;
    m_nextMusicClipVolume = volume;
    m_nextMusicClipPitch = pitch;
    // The source already holds this track. If it plays steadily, it is left as it is; if it was
    // fading or stands still, it is brought back from its present volume.
    if (source.Clip() == clip) {
        if (wasFading || !source.IsPlaying()) {
            source.SetPitch(pitch);
            source.Play();
            FadeIn();
        }
    } else if (source.IsPlaying()) {
        // Another track is playing, so it fades out first. OnFrame then uses the volume and pitch
        // stored above for the new one.
        FadeOutTo(clip);
    } else {
        // Nothing is playing, so the track starts at its full volume without a fade.
        source.SetVolume(volume);
        source.SetPitch(pitch);
        source.SetClip(clip);
        source.Play();
    }
}

// A null clip means silence afterwards. Starting from the present volume avoids a jump when
// another fade is interrupted.
void AudioManager::FadeOutTo(const std::shared_ptr<SoundClip>& nextClip) {
    m_nextMusicClip = nextClip;
    m_musicFadingOut = true;
    m_musicFadingIn = false;
    m_musicFadeStart = Clock::GameTime();
    m_musicFadeStartVolume = m_settings.m_musicSource->Volume();
}

/// Fades the track in from the volume that it has now.
void AudioManager::FadeIn() {
    // Drops a track that was waiting for its turn, as when the old track is wanted back during its
    // own fade-out.
    m_nextMusicClip = nullptr;
    m_musicFadingIn = true;
    m_musicFadeStart = Clock::GameTime();
    m_musicFadeStartVolume = m_settings.m_musicSource->Volume();
}

void AudioManager::OnStopMusic(const Param& parameter) {
    std::string id = parameter.ValueOr(std::string());
    std::shared_ptr<AudioResource> resource = Find(m_musicDict, id);
    // Events use the sound's id but a clip carries its resource name, so the id is translated
    // before comparing. An id that isn't in the dictionary is tried as a clip name.
    const std::string& name = resource ? resource->ResourceName() : id;
    if (m_wantedMusic == id) {
        m_wantedMusic.clear();
    }
    std::shared_ptr<SoundClip> held = m_settings.m_musicSource->Clip();
    if (held && held->name == name) {
        FadeOutTo(nullptr);
    }
    // Covers a track that waits behind a fade-out. The fade goes on, but ends in silence.
    if (m_nextMusicClip && m_nextMusicClip->name == name) {
        m_nextMusicClip = nullptr;
    }
}

void AudioManager::OnFrame() {
    if (!m_musicFadingOut && !m_musicFadingIn) {
        return;
    }
    SoundSource& source = *m_settings.m_musicSource;
    double since = Clock::GameTime() - m_musicFadeStart;
    float share = std::clamp(static_cast<float>(since) / m_settings.m_musicCrossfadeTime, 0.0f, 1.0f);
    float goal = m_musicFadingOut ? 0 : m_nextMusicClipVolume;
    // The fade runs from the start volume to the goal: fading out from 0.8, the volume is 0.4 when
    // the curve is at 0.5.
    source.SetVolume(m_musicFadeStartVolume + (goal - m_musicFadeStartVolume) * CurveUtils::SineInOut(share));
    if (share < 1) {
        return;
    }
    m_musicFadingIn = false;
    // The fade-out flag has to be cleared before FadeIn, which doesn't touch it. Left set, it
    // would make the goal 0 again and fade the new track out.
    if (std::exchange(m_musicFadingOut, false)) {
        if (m_nextMusicClip) {
            source.SetClip(m_nextMusicClip);
            source.SetPitch(m_nextMusicClipPitch);
            source.Play();
            FadeIn();
        } else {
            source.Pause();  // if the same track is wanted next, it goes on from here
        }
    }
}

}  // namespace gridlane
