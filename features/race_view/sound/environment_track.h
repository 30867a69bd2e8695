// The sound of a place, which may fill the silence when the music stops.
#pragma once

#include "engine/sound/sound_source.h"

namespace gridlane {

/// Beside a sound source.
class EnvironmentTrack : public Component {
    DESCRIBE(EnvironmentTrack, Component, m_volume, m_fadeInTime, OnMusicStopped, OnMusicStarted)
public:
    void OnMusicStopped();
    void OnMusicStarted();

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    float m_volume = 1;
    float m_fadeInTime = 0.5f;
    Ref<SoundSource> m_audioSource;
    double m_startTime = 0;
};

}  // namespace gridlane
