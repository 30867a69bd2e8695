// Moves the track camera: before a race, and during it where no rig shows it.
#pragma once

#include "features/race_view/cameras/track_camera.h"
#include "features/race_view/tracks/loaded_track.h"
#include "foundation/maths/averager.h"

namespace gridlane {

/// Before a race it gives the picture of the track that stands behind the screens. RaceDirector shows the race itself,
/// on the rig that all our tracks have. This camera does so only while the feature CameraSplines is off, or on a track
/// without a rig: it flies from an overview of the track down to the start. Then it follows its curve as far as the
/// player has come, moves back as the cars draw apart, and comes closer again for the finish. A rig needs only to know
/// how far the player has come.
class RaceCamera {
public:
    RaceCamera(const Ref<TrackCamera>& camera, const LoadedTrack& track, const Playback& playback);

    void ShowEstablishingView() const;
    void ResetTrackCameraState();
    /// Takes real time, not game time. After a race's introduction the camera jumps instead of flying.
    Routine FlyToTheStart();
    /// Call it in every frame, from the start until the player has finished.
    void UpdateCamera(float currentTime, float playerDistance, float carSeparation);
    void WriteRecordedCurve() const;

private:
    /// `share` goes from 0, the overview, to 1, the start.
    void ShowOnTheWayToTheStart(float share) const;
    glm::vec3 PlaceFor(float playerDistance);
    glm::vec3 MappedPlaceFor(float playerDistance);
    void BackAwayOrComeIn(bool isNearFinish, float carSeparation);

    const Ref<TrackCamera>& m_camera;
    const LoadedTrack& m_track;
    const Playback& m_playback;
    float m_cameraDollyDistance = 0;  // how far the camera has moved back, along its line of sight
    FloatAverager m_cameraDollyDistanceAverager;
    glm::vec3 m_defaultCameraEuler{0};
    std::vector<glm::vec2> m_normalizedCamPosition;  // how much of the track's curve and of the camera's is done
};

}  // namespace gridlane
