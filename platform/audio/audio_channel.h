// Plays sounds of one kind, and limits how many of them are heard at once.
#pragma once

#include "engine/sound/sound_source.h"
#include "platform/audio/audio_resource.h"

namespace gridlane {

/// What happens to a sound that finds no free slot: it is dropped, or takes the place of another.
NAMED_ENUM(ChannelOverflowHandling, int, None, KillOldest, KillYoungest)

/// A channel has a slot for each sound source on its object and below it.
class AudioChannel : public Component {
    DESCRIBE(AudioChannel, Component, m_overflowHandling)
public:
    /// Plays a sound. It is dropped if its clip is still being loaded, or if there is no slot for it.
    void PlayOneShotSound(AudioResource& resource, float volume, float pitch);
    /// Plays a sound in that slot as soon as its clip is loaded.
    void PlayAt(AudioResource& resource, int index, float volume);
    void StopAllSounds();

protected:
    void OnCreated() override;

private:
    struct Slot {
        Ref<SoundSource> source;
        double startTime = 0;   // in unscaled time
        bool isLocked = false;  // reserved for a clip that is still being loaded
        void Play(const std::shared_ptr<SoundClip>& clip);
    };
    Slot* FindFreeSlot();

    ChannelOverflowHandling m_overflowHandling = ChannelOverflowHandling::None;
    std::vector<Slot> m_audioSources;
};

}  // namespace gridlane
