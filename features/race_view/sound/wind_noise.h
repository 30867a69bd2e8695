// The wind that the player's car drives through. It swells with the speed, also where the engine can't rev any higher.
// Once the race is won, it is that of the faster car, so the loser who is still on the way is heard as well.
#pragma once

#include "features/race_view/sound/environment_track.h"

namespace gridlane {

class ChallengeRenderer;

/// Belongs to a sound source in a track's scenery.
class WindNoise : public EnvironmentTrack {
    DESCRIBE(WindNoise, EnvironmentTrack)
public:
    void OnMusicStopped() override;

protected:
    float Nearness() const override;

private:
    Ref<ChallengeRenderer> m_raceView;
};

}  // namespace gridlane
