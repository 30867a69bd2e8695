// Tells a car's sounds what the car does.
#pragma once

#include "features/race_view/playback/racing_car.h"
#include "features/race_view/sound/car_sfx.h"

namespace gridlane {

/// Revs on the grid, the launch, tyres and gravel, thumps on bumps, and an engine that dies away after the finish.
class CarSoundCues {
public:
    CarSoundCues(const RacingCar& car, const LoadedTrack& track, const Playback& playback)
        : m_car(car), m_track(track), m_playback(playback) {}

    /// The sounds go with the car. Without a template it stays silent.
    void SetupCarSFX(const std::shared_ptr<ObjectTemplate>& sounds);
    /// When the car has been moved.
    void UpdateCarSFX(float currentTime);
    void Kill() const;

private:
    void RollUp(float speed) const;
    void RevOnTheGrid();
    void Race(float time);
    void CrossBump(float distance);
    void DieAway(float distance) const;
    /// How far the car is from where it was at a distance along the track.
    float GapTo(float distance) const;
    float Speed() const { return m_hasLanded ? 0 : m_car.Speed(); }

    const RacingCar& m_car;
    const LoadedTrack& m_track;
    const Playback& m_playback;
    Ref<CarSFX> m_carSFX;
    double m_nextRev = 0;  // game time
    int m_revCount = 1;
    bool m_hasLanded = false;  // on a bump that it can't pass
};

}  // namespace gridlane
