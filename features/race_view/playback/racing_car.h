// One of the two cars on the track: where it is at a certain time, how it leans, and which marks and dust it leaves.
#pragma once

#include "features/race_view/cars/car_marker.h"
#include "features/race_view/tracks/loaded_track.h"

namespace gridlane {

/// The car rolls up to the line while the time is below 0, drives the race, and rolls on after its finish. Until the
/// model has been loaded, its marker is the placeholder of the track.
class RacingCar {
public:
    RacingCar(Racer racer, const LoadedTrack& track, const Playback& playback)
        : m_racer(racer), m_track(track), m_playback(playback) {}

    Racer Who() const { return m_racer; }
    /// None when there is no track.
    Ref<Transform> Marker() const;
    /// None while the car is a placeholder.
    Ref<CarMarker> MarkerScript() const;
    /// In metres along the track.
    float Distance() const { return m_carDist; }
    float Speed() const { return m_carSpeed; }

    /// Whether its race is over, also when it got stuck.
    bool HasFinished() const { return m_hasFinished; }

    /// How many metres behind the finish it stops.
    float RollOutLength() const;

    void Reset() {
        m_carDist = m_carSpeed = m_finalSpeed = 0;
        m_hasFinished = false;
    }
    void UpdateCar(float time) { Update(time, Step::Frame); }
    /// Moves the car without leaving marks or dust on the way.
    void SkipTo(float time);

private:
    enum class Step : uint8_t { Frame, Skip };
    /// What the graphs say at a time on the clock.
    struct Moment {
        float time;
        float distance;
        float speed;
    };

    void Update(float time, Step step);
    Moment MomentAt(float time) const;
    /// When the car moves for the last time before it finishes or is stuck.
    Moment LastMovingMoment() const;
    void MoveTo(const Moment& now, Step step);
    void UpdateRollingStart(const Moment& now);
    /// After the finish, the car rolls on and stops.
    void RollOn(float seconds);
    void SlideToAStop(float seconds);
    void CatchUpWithFinish(float seconds);
    void FaceTheRoad(const Moment& now, Step step);
    void PoseBody(float distance);
    bool Wades(float distance) const;
    void ShowEffects(const Moment& now);

    const TrackLine& Line() const { return *m_track.Line(); }
    RaceGraphs Graphs() const { return m_playback.GraphsOf(m_racer); }
    glm::vec3 LaneAt(float distance) const { return Line().CalculateLerpedSplinePosition(distance, m_racer); }

    Racer m_racer;
    const LoadedTrack& m_track;
    const Playback& m_playback;
    float m_carDist = 0;
    float m_carSpeed = 0;
    float m_finalSpeed = 0;  // the speed on the screen, which drops after the finish
    bool m_hasFinished = false;
};

}  // namespace gridlane
