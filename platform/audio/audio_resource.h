// A sound or piece of music by the name that events call it, loaded when it is first wanted.
#pragma once

#include <functional>

#include "engine/core/describe.h"
#include "engine/sound/sound_clip.h"

namespace gridlane {

/// As templates describe it.
struct AudioClipDescription {
    std::string m_soundID{};
    std::string m_resourceName{};
    bool m_preload = true;  // else it isn't heard the first time; only music waits for its clip
    int m_channel = 0;
    float m_volume = 1;
    float m_pitch = 1;
    MEMBERS(AudioClipDescription, m_soundID, m_resourceName, m_preload, m_channel, m_volume, m_pitch)
};

class AudioResource : public Object, private AudioClipDescription {
public:
    explicit AudioResource(const AudioClipDescription& description) : AudioClipDescription(description) {}

    using Callback = std::function<void(const std::shared_ptr<SoundClip>& clip, int index)>;

    const std::string& Name() const { return m_soundID; }
    const std::string& ResourceName() const { return m_resourceName; }
    int Channel() const { return m_channel; }
    float Volume() const { return m_volume; }
    float Pitch() const { return m_pitch; }

    void Init();
    /// One that fails isn't tried again.
    void Load();
    void Unload();
    /// Starts the load. None until the clip is there.
    const std::shared_ptr<SoundClip>& Clip();
    /// Once, when the clip arrives; never when it can't be loaded.
    void NotifyWhenReady(Callback callback, int index);

private:
    void OnLoaded(const std::shared_ptr<SoundClip>& clip);

    std::shared_ptr<SoundClip> m_audioClip;
    bool m_isLoaded = false;  // a load was started
    std::vector<std::pair<Callback, int>> m_callbacks;
};

}  // namespace gridlane
