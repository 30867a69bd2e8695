// Plays the game's music and the sounds of its interface.
#pragma once

#include <unordered_map>

#include "contracts/audio/audio_event_params.h"
#include "contracts/audio/i_audio_service.h"
#include "engine/sound/sound_mixer.h"
#include "foundation/events/event_router.h"
#include "platform/audio/audio_channel.h"

namespace gridlane {

struct AudioManagerSettings {
    std::shared_ptr<SoundMixer> m_masterMixer{};
    OptionalRef<SoundSource> m_musicSource{};
    std::vector<Ref<AudioChannel>> m_soundChannels{};
    float m_musicCrossfadeTime = 1;  // seconds in which a track fades out, and again in which the next one fades in
    MEMBERS(AudioManagerSettings, m_masterMixer, m_musicSource, m_soundChannels, m_musicCrossfadeTime)
};

/// Other code asks for sounds by routing an AudioEventCode. The two volumes are the player's settings.
class AudioManager : public Component, public IAudioService {
    DESCRIBE(AudioManager, Component, m_settings, m_musicClips, m_soundClips)
public:
    static constexpr const char* k_musicVolumeKey = "MusicVolume";
    static constexpr const char* k_sfxVolumeKey = "SFXVolume";

    static float SFXVolume() { return m_sfxVolume; }
    static float MusicVolume() { return m_musicVolume; }
    float SfxVol() const override { return m_sfxVolume; }
    float MusicVol() const override { return m_musicVolume; }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    using Dictionary = std::unordered_map<std::string, std::shared_ptr<AudioResource>>;

    static Dictionary MakeDictionary(const std::vector<AudioClipDescription>& clips);
    static std::shared_ptr<AudioResource> Find(const Dictionary& dictionary, const std::string& id);
    static void TellVolumes();

    void OnPlayMusic(const Param& parameter);
    void OnStopMusic(const Param& parameter);
    void OnPlayOneShotSound(const Param& parameter);
    void OnControlClicked(std::string sound);
    void OnSetMusicVolume(float volume);
    void OnSetSFXVolume(float volume);
    void ApplyVolume(const char* key, float volume);

    void StartTrack(const std::shared_ptr<SoundClip>& clip, float volume, float pitch);
    void FadeOutTo(const std::shared_ptr<SoundClip>& nextClip);
    void FadeIn();

    static inline float m_sfxVolume = 1;
    static inline float m_musicVolume = 1;

    AudioManagerSettings m_settings;
    std::vector<AudioClipDescription> m_musicClips;
    std::vector<AudioClipDescription> m_soundClips;
    Dictionary m_musicDict;  // by the names that events use
    Dictionary m_soundDict;
    Subscriptions m_eventSubscriptions;
    int64_t m_frameOfLastSound = -1;

    std::string m_wantedMusic;  // the track that still waits for its clip
    std::shared_ptr<SoundClip> m_nextMusicClip;
    float m_nextMusicClipVolume = 1;
    float m_nextMusicClipPitch = 1;
    double m_musicFadeStart = 0;  // game time
    float m_musicFadeStartVolume = 1;
    bool m_musicFadingOut = false;
    bool m_musicFadingIn = false;
};

}  // namespace gridlane
