// The murmur of the spectators. It swells where they stand, and fades in the woods.
#pragma once

#include "features/race_view/sound/environment_track.h"

namespace gridlane {

class ChallengeRenderer;

/// Belongs to a sound source in a track's scenery. What counts is how near the player's car is to how many people. When
/// the race is won, all of them are heard for a while. Then those count who see the loser come home.
class CrowdNoise : public EnvironmentTrack {
    DESCRIBE(CrowdNoise, EnvironmentTrack)
public:
    void OnMusicStopped() override;

protected:
    float Nearness() const override;

private:
    float LoudnessAt(const Ref<SceneObject>& car) const;

    struct Crowd {
        glm::vec3 middle;
        float people;
    };
    std::vector<Crowd> m_crowds;
    Ref<ChallengeRenderer> m_raceView;
};

}  // namespace gridlane
