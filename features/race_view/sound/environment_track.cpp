#include "features/race_view/sound/environment_track.h"

#include "foundation/maths/curve_utils.h"

namespace gridlane {

DESCRIBED(EnvironmentTrack)

void EnvironmentTrack::OnCreated() {
    m_audioSource = Owner().Find<SoundSource>();
    OnMusicStarted();
}

void EnvironmentTrack::OnFrame() {
    if (m_audioSource) {
        float share = std::clamp(static_cast<float>(Clock::GameTime() - m_startTime) / m_fadeInTime, 0.f, 1.f);
        m_audioSource->SetVolume(CurveUtils::SineInOut(share) * m_volume * Nearness());
    }
}

void EnvironmentTrack::OnMusicStopped() {
    if (m_audioSource) {
        m_startTime = Clock::GameTime();
        m_audioSource->SetVolume(0);
        m_audioSource->Play();
    }
}

void EnvironmentTrack::OnMusicStarted() {
    if (m_audioSource) {
        m_audioSource->Stop();
    }
}

}  // namespace gridlane
