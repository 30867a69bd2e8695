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
    return m_raceView ? std::min(m_raceView->CarOf(Racer::Player).Speed() / kLoudestSpeed, 1.f) : 0;
}

}  // namespace gridlane
