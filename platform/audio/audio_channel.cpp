/*
 * Hands sounds to a fixed set of slots, one for each sound source found at creation.
 * PlayOneShotSound looks for a slot itself, while PlayAt is told which one to use and can wait for
 * the clip. The start time of a slot decides which sound gives way when all are taken, and its
 * lock reserves it during a load.
 */
#include "platform/audio/audio_channel.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(AudioChannel)

void AudioChannel::OnCreated() {
    // Sources that are inactive at this moment get no slot. The order found here is the one that
    // the index of PlayAt counts in.
    for (const Ref<SoundSource>& source : Owner().FindAllBelow<SoundSource>(Inactive::Skip)) {
        m_audioSources.push_back({source});
    }
}

void AudioChannel::Slot::Play(const std::shared_ptr<SoundClip>& clip) {
    source->SetClip(clip);
    source->Play();
}

void AudioChannel::PlayOneShotSound(AudioResource& resource, float volume, float pitch) {
    const std::shared_ptr<SoundClip>& clip = resource.Clip();
    Slot* slot = clip ? FindFreeSlot() : nullptr;
    if (!slot) {
        return;
    }
    slot->source->Stop();
    slot->source->SetVolume(volume);
    slot->source->SetPitch(pitch);
    slot->startTime = Clock::UnscaledTime();
    slot->Play(clip);
}

AudioChannel::Slot* AudioChannel::FindFreeSlot() {
    auto isFree = [](const Slot& slot) { return !slot.isLocked && !slot.source->IsPlaying(); };
    auto slot = std::ranges::find_if(m_audioSources, isFree);
    // With start times 3, 5 and 9, KillOldest picks the slot with 3 and KillYoungest the one with
    // 9. With None, or without any slots, the result is null.
    if (slot == m_audioSources.end() && m_overflowHandling == ChannelOverflowHandling::KillOldest) {
        slot = std::ranges::min_element(m_audioSources, {}, &Slot::startTime);
    } else if (slot == m_audioSources.end() && m_overflowHandling == ChannelOverflowHandling::KillYoungest) {
        slot = std::ranges::max_element(m_audioSources, {}, &Slot::startTime);
    }
    return slot == m_audioSources.end() ? nullptr : &*slot;
}

void AudioChannel::PlayAt(AudioResource& resource, int index, float volume) {
    // An index outside the list throws; a negative one does too, as the cast makes it huge.
    Slot& slot = m_audioSources.at(static_cast<size_t>(index));
    slot.source->SetVolume(volume);
    slot.startTime = Clock::UnscaledTime();
    if (const std::shared_ptr<SoundClip>& clip = resource.Clip()) {
        slot.Play(clip);
        return;
    }
    slot.isLocked = true;
    resource.NotifyWhenReady(
        [self = Ref(this)](const std::shared_ptr<SoundClip>& clip, int place) {
            // The clip is played only if the lock still stands. Clearing it here makes the slot
            // available again once the sound ends.
            if (self && std::exchange(self->m_audioSources[static_cast<size_t>(place)].isLocked, false)) {
                self->m_audioSources[static_cast<size_t>(place)].Play(clip);
            }
        },
        index);
}

void AudioChannel::StopAllSounds() {
    for (Slot& slot : m_audioSources) {
        slot.source->Stop();
        // This also calls off a clip that is still being loaded: its callback finds no lock and
        // plays nothing.
        slot.isLocked = false;
    }
}

}  // namespace gridlane
