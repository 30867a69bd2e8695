// Sounds of one kind, and how many of them may be heard at once.
#pragma once

#include "engine/sound/sound_source.h"
#include "platform/audio/audio_resource.h"

namespace gridlane {

/// What happens to a sound that finds no free slot: it is dropped, or takes the place of another.
NAMED_ENUM(ChannelOverflowHandling, int, None, KillOldest, KillYoungest)

/// Its slots are the sound sources on its object and below.
class AudioChannel : public Component {
    DESCRIBE(AudioChannel, Component, m_overflowHandling)
public:
    /// Dropped while the clip is still being loaded.
    void PlayOneShotSound(AudioResource& resource, float volume, float pitch);
    /// In that slot, as soon as the clip is there.
    void PlayAt(AudioResource& resource, int index, float volume);
    void StopAllSounds();

protected:
    void OnCreated() override;

private:
    struct Slot {
        Ref<SoundSource> source;
        double startTime = 0;   // unscaled
        bool isLocked = false;  // for a clip that is still being loaded
        void Play(const std::shared_ptr<SoundClip>& clip);
    };
    Slot* FindFreeSlot();

    ChannelOverflowHandling m_overflowHandling = ChannelOverflowHandling::None;
    std::vector<Slot> m_audioSources;
};

}  // namespace gridlane
