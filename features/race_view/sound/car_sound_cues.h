// Plays the sounds that fit what a car is doing.
#pragma once

#include "features/race_view/playback/racing_car.h"
#include "features/race_view/sound/car_sfx.h"

namespace gridlane {

/// These are revs on the grid, the launch, tyres and gravel, bumps, and an engine that fades after the finish.
class CarSoundCues {
public:
    CarSoundCues(const RacingCar& car, const LoadedTrack& track, const Playback& playback)
        : m_car(car), m_track(track), m_playback(playback) {}

    /// Attaches the sounds to the car. Without a template the car stays silent.
    void SetupCarSFX(const std::shared_ptr<ObjectTemplate>& sounds);
    /// Call it after the car has been moved.
    void UpdateCarSFX(float currentTime);
    void Kill() const;

private:
    void RollUp(float speed) const;
    void RevOnTheGrid();
    void Race(float time);
    void CrossBump(float distance);
    void DieAway(float distance) const;
    /// The distance between the car and the point at which it was `distance` metres along the track.
    float GapTo(float distance) const;
    float Speed() const { return m_hasLanded ? 0 : m_car.Speed(); }

    const RacingCar& m_car;
    const LoadedTrack& m_track;
    const Playback& m_playback;
    Ref<CarSFX> m_carSFX;
    double m_nextRev = 0;  // in game time
    int m_revCount = 1;
    bool m_hasLanded = false;  // whether it is stuck on a bump
};

}  // namespace gridlane
