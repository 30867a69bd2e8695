// Moves the track's camera through a race.
#pragma once

#include "features/race_view/cameras/track_camera.h"
#include "features/race_view/tracks/loaded_track.h"
#include "foundation/maths/averager.h"

namespace gridlane {

/// It flies from the view over the track down to the start, keeps to the camera's curve as far along as the player is,
/// backs away as the cars draw apart, and comes in again for the finish. A rig is only told how far the player is.
class RaceCamera {
public:
    RaceCamera(const Ref<TrackCamera>& camera, const LoadedTrack& track, const Playback& playback);

    void ShowEstablishingView() const;
    void ResetTrackCameraState();
    /// In real time. After the introduction of a race it is a cut.
    Routine FlyToTheStart();
    /// From the start line until the player has finished.
    void UpdateCamera(float currentTime, float playerDistance, float carSeparation);
    void WriteRecordedCurve() const;

private:
    /// From 0, the establishing view, to 1, the start.
    void ShowOnTheWayToTheStart(float share) const;
    glm::vec3 PlaceFor(float playerDistance);
    glm::vec3 MappedPlaceFor(float playerDistance);
    void BackAwayOrComeIn(bool isNearFinish, float carSeparation);

    const Ref<TrackCamera>& m_camera;
    const LoadedTrack& m_track;
    const Playback& m_playback;
    float m_cameraDollyDistance = 0;  // back along its line of sight
    FloatAverager m_cameraDollyDistanceAverager;
    glm::vec3 m_defaultCameraEuler{0};
    std::vector<glm::vec2> m_normalizedCamPosition;  // the shares covered of the track's curve and of the camera's
};

}  // namespace gridlane
