// Decides from where a race is seen.
#pragma once

#include "features/race_view/cameras/camera_crew.h"
#include "features/race_view/cameras/storyboard.h"
#include "features/race_view/scenery/scenery.h"

namespace gridlane {

class ChallengeRenderer;

/// On a track's rig. It takes a camera of its own from shot to shot, as the storyboard says, and the rig's other
/// cameras rest. With the speed, the view of a camera that rides along widens and begins to shake; one that stands
/// zooms in on the car.
class RaceDirector : public Component {
    DESCRIBE(RaceDirector, Component, m_camera, m_aim, m_calmView, m_fastView, m_shake)
protected:
    void OnFirstFrame() override;
    /// Runs after the cars have moved, and before the picture is taken.
    void OnLateFrame() override;

private:
    std::vector<Shot> Plan() const;
    glm::vec3 PlaceOf(const Shot& shot) const;
    glm::vec3 RidingWith(Racer racer, Shot::From from) const;
    /// Whether both cars cross the line in one shot.
    bool IsFinishClose() const;
    glm::vec3 BeyondFinish(Racer racer) const;
    glm::vec3 BeyondStop(Racer racer) const;
    /// The subject is the car in the middle of the picture.
    void LookAt(glm::vec3 subject, glm::vec3 other, bool rides, bool isCut);
    float SpeedShare(Racer racer) const;

    Ref<VirtualCamera> m_camera;
    glm::vec3 m_aim{0, 0.9f, 0};  // relative to the car that it looks at
    float m_calmView = 46;        // the field of view at low speed, in degrees
    float m_fastView = 62;
    float m_shake = 0.02f;  // metres by which the aim trembles at full speed

    Ref<ChallengeRenderer> m_raceView;
    Ref<CameraCrew> m_crew;
    std::shared_ptr<ChallengeResult> m_race;  // for which the shots have been planned
    std::vector<Shot> m_shots;
    size_t m_shot = 0;
    float m_time = 0;
    glm::vec3 m_aside{0};
};

}  // namespace gridlane
