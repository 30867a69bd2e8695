/*
 * Loads a clip on demand and tells the waiting callbacks. Init, Clip and Load all end in Load,
 * which sends one request until Unload clears the flag; the answer arrives in OnLoaded.
 */
#include "platform/audio/audio_resource.h"

#include "platform/assets/resource_manager.h"

namespace gridlane {

void AudioResource::Init() {
    if (m_preload) {
        Load();
    }
}

void AudioResource::Load() {
    if (std::exchange(m_isLoaded, true)) {
        return;
    }
    ResourceManager::LoadResourceAsyncCallback<SoundClip>(
        m_resourceName, [self = Ref(this).Share()](const std::shared_ptr<SoundClip>& clip) { self->OnLoaded(clip); });
}

void AudioResource::OnLoaded(const std::shared_ptr<SoundClip>& clip) {
    m_audioClip = clip;
    // The list is emptied before the first call, so a callback may register again without
    // disturbing this loop. A null clip drops the waiting callbacks uncalled.
    for (const auto& [callback, index] : std::exchange(m_callbacks, {})) {
        if (clip) {
            callback(clip, index);
        }
    }
}

void AudioResource::Unload() {
    m_isLoaded = false;
    m_audioClip = nullptr;
}

const std::shared_ptr<SoundClip>& AudioResource::Clip() {
    Load();
    return m_audioClip;
}

void AudioResource::NotifyWhenReady(Callback callback, int index) {
    m_callbacks.emplace_back(std::move(callback), index);
}

}  // namespace gridlane
