// A sound or a piece of music under the name that events use. It is loaded when it is first wanted.
#pragma once

#include <functional>

#include "engine/core/describe.h"
#include "engine/sound/sound_clip.h"

namespace gridlane {

/// A clip as templates describe it.
struct AudioClipDescription {
    std::string m_soundID{};
    std::string m_resourceName{};
    bool m_preload = true;  // false: a sound isn't heard the first time; music waits for its clip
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
    /// Starts to load the clip, once. A load that fails isn't tried again.
    void Load();
    void Unload();
    /// The clip; null until it is loaded. Asking for it starts the load.
    const std::shared_ptr<SoundClip>& Clip();
    /// Calls back once, when the clip is loaded; never when it can't be loaded.
    void NotifyWhenReady(Callback callback, int index);

private:
    void OnLoaded(const std::shared_ptr<SoundClip>& clip);

    std::shared_ptr<SoundClip> m_audioClip;
    bool m_isLoaded = false;  // whether a load was started
    std::vector<std::pair<Callback, int>> m_callbacks;
};

}  // namespace gridlane
