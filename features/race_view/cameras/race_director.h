// Decides from where a race is seen.
#pragma once

#include "engine/cameras/virtual_camera.h"

namespace gridlane {

class ChallengeRenderer;

/// On a track's rig. The player's car is seen from behind while the opponent drives beside or before it, and from in
/// front while the opponent follows: so both cars are in the picture for as long as they are near each other. An
/// opponent who is far behind or ahead is visited now and then, and is shown to the end once the player has finished.
/// With the speed, the view widens and begins to shake.
class RaceDirector : public Component {
    DESCRIBE(RaceDirector, Component, m_chase, m_lead, m_visit, m_aim, m_calmView, m_fastView, m_shake)
protected:
    void OnFirstFrame() override;
    /// Runs after the cars have moved, and before the picture is taken.
    void OnLateFrame() override;

private:
    Ref<VirtualCamera> ChooseShot() const;
    bool IsTimeForVisit() const;
    void RideAheadOfOpponent() const;
    void ShowSpeed(float metresASecond) const;
    void LookAside(bool atOnce);

    // The first two move with the player. The last one rides ahead of the opponent as far as the finish. It must not
    // belong to the rig, which moves all of its cameras as far as the player has come.
    Ref<VirtualCamera> m_chase, m_lead, m_visit;
    glm::vec3 m_aim{0, 1, 0};  // relative to the car that they look at
    float m_calmView = 46;     // the field of view at low speed, in degrees
    float m_fastView = 62;
    float m_shake = 0.02f;  // metres by which the aim trembles at full speed

    Ref<ChallengeRenderer> m_raceView;
    Ref<VirtualCamera> m_shot;
    double m_shotStart = 0;
    double m_lastDriven = 0;  // when the player was last on the way to the finish
    glm::vec3 m_aside{0};
};

}  // namespace gridlane
