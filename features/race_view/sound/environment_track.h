// The background sound of a place, which can play while there is no music.
#pragma once

#include "engine/sound/sound_source.h"

namespace gridlane {

/// Belongs to a sound source.
class EnvironmentTrack : public Component {
    DESCRIBE(EnvironmentTrack, Component, m_volume, m_fadeInTime, OnMusicStopped, OnMusicStarted)
public:
    // These two are named after the moments that they are for.
    virtual void OnMusicStopped();  // the place begins to be heard
    void OnMusicStarted();          // it falls silent at once
    /// While the music comes in, so that there is no silence between them.
    void FadeOut();

protected:
    void OnCreated() override;
    void OnFrame() override;
    /// From 0 to 1: how much is heard where the race is now.
    virtual float Nearness() const { return 1; }

private:
    float m_volume = 1;
    float m_fadeInTime = 0.5f;
    Ref<SoundSource> m_audioSource;
    double m_startTime = 0;  // of the fade
    bool m_isFadingOut = false;
};

}  // namespace gridlane
