/*
 * Works out how loud the crowd should be, as a value from 0 to 1. OnMusicStopped reduces each
 * crowd under this object's parent to a middle point and a number of people. Nearness then picks
 * the car that counts and has LoudnessAt sum the crowds around it. Until OnMusicStopped has run,
 * the list is empty and there is no race view.
 */
#include "features/race_view/crowds/crowd_noise.h"

#include "features/race_view/challenge_renderer.h"
#include "features/race_view/crowds/crowd_generator.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

DESCRIBED(CrowdNoise)

void CrowdNoise::OnMusicStopped() {
    EnvironmentTrack::OnMusicStopped();
    m_raceView = Scene::Find<ChallengeRenderer>(Inactive::Skip);
    m_crowds.clear();
    for (const Ref<CrowdGenerator>& crowd : Owner().Parent()->FindAllBelow<CrowdGenerator>(Inactive::Include)) {
        // A crowd without cards has no middle: the division by the number of people below would be
        // by zero.
        if (crowd->m_crowdMeshes.empty() || crowd->m_crowdMeshes[0].empty()) {
            continue;
        }
        glm::vec3 sum(0);
        for (const ImposterCard& person : crowd->m_crowdMeshes[0]) {
            sum += person.centre;
        }
        auto people = static_cast<float>(crowd->m_crowdMeshes[0].size());
        m_crowds.push_back({crowd->GetTransform().Position() + sum / people, people});
    }
}

float CrowdNoise::Nearness() const {
    constexpr float kCheering = 5;  // seconds for which all cheer the winner, and in which that then fades
    if (!m_raceView || !m_raceView->GetPlayback().IsWon()) {
        return LoudnessAt(Owner().FindAbove<TrackData>(Inactive::Include)->m_player);
    }
    const Playback& race = m_raceView->GetPlayback();
    Racer winner = race.result->m_winner == ChallengeWinner::Car1 ? Racer::Player : Racer::Opponent;
    float sinceFinish = race.time - race.GraphsOf(winner).FinishTime();
    // Full cheering for 5 seconds, half at 7.5 and none from 10 on. The larger value wins below,
    // so the loser's surroundings take over gradually.
    float cheering = 1 - glm::smoothstep(kCheering, 2 * kCheering, sinceFinish);
    return std::max(cheering, LoudnessAt(m_raceView->Track().CarOf(Other(winner))));
}

float CrowdNoise::LoudnessAt(const Ref<SceneObject>& car) const {
    constexpr float kFullCrowd = 0.8f;    // 640 people at the least distance
    constexpr float kLeastDistance = 20;  // metres, since a crowd is never in one place
    if (!car) {
        return 0;
    }
    float loudness = 0;
    for (const Crowd& crowd : m_crowds) {
        glm::vec3 way = crowd.middle - car->GetTransform().Position();
        // Falls with the squared distance: 100 people 30 metres away add 100 / (900 + 400), or
        // about 0.077, which alone gives a loudness of about 0.1.
        loudness += crowd.people / (glm::dot(way, way) + kLeastDistance * kLeastDistance);
    }
    return std::min(loudness / kFullCrowd, 1.f);
}

}  // namespace gridlane
