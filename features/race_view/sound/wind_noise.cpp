/*
 * Turns the speed of a car into a loudness of up to 1. OnMusicStopped looks up the race view, and
 * without one Nearness returns 0.
 */
#include "features/race_view/sound/wind_noise.h"

#include "features/race_view/challenge_renderer.h"

namespace gridlane {

DESCRIBED(WindNoise)

void WindNoise::OnMusicStopped() {
    EnvironmentTrack::OnMusicStopped();
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
}

float WindNoise::Nearness() const {
    constexpr float kLoudestSpeed = 90;  // metres a second, which few cars reach
    if (!m_raceView) {
        return 0;
    }
    float speed = m_raceView->CarOf(Racer::Player).Speed();
    if (m_raceView->GetPlayback().IsWon()) {
        speed = std::max(speed, m_raceView->CarOf(Racer::Opponent).Speed());
    }
    // 45 metres a second give 0.5, and from 90 on it stays at 1.
    return std::min(speed / kLoudestSpeed, 1.f);
}

}  // namespace gridlane
