/*
 * Fades a sound source in when the music stops, and out when FadeOut is called. Both fades share
 * m_startTime, and m_isFadingOut gives the direction. OnFrame sets the volume anew each time, so
 * changes in Nearness() are heard even after a fade.
 */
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
        m_audioSource->SetVolume(CurveUtils::SineInOut(m_isFadingOut ? 1 - share : share) * m_volume * Nearness());
        if (m_isFadingOut && share == 1) {
            // This stops the source and clears the flag, so the finished fade is not handled
            // again.
            OnMusicStarted();
        }
    }
}

void EnvironmentTrack::OnMusicStopped() {
    if (m_audioSource) {
        m_isFadingOut = false;
        m_startTime = Clock::GameTime();
        // Otherwise the old volume could be heard until the next OnFrame.
        m_audioSource->SetVolume(0);
        m_audioSource->Play();
    }
}

void EnvironmentTrack::FadeOut() {
    m_isFadingOut = true;
    m_startTime = Clock::GameTime();
}

void EnvironmentTrack::OnMusicStarted() {
    m_isFadingOut = false;
    if (m_audioSource) {
        m_audioSource->Stop();
    }
}

}  // namespace gridlane
