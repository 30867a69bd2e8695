// A camera that stands at an interesting place of a track.
#pragma once

#include "contracts/race_view/i_race_screen.h"
#include "engine/view/camera.h"

namespace gridlane {

class ChallengeRenderer;

/// It replaces the track's camera while the leading car is on a certain stretch, from the moment at which the distance
/// between the cars is within its limits. It can slow the race down meanwhile. Distances are in metres along the track.
class SpecialTrackCam : public Component {
    DESCRIBE(SpecialTrackCam, Component, m_triggerOnDist, m_triggerOffDist, m_maxCarSeparation, m_minCarSeparation,
             m_panToFollowPlayer, m_maxPanAngle, m_lookAtOffset, m_isSlowMotionCam, m_slowMotionMultiplier)
public:
    float m_triggerOnDist = 0;
    float m_triggerOffDist = 0;    // 0 means no limit
    float m_maxCarSeparation = 0;  // 0 means no limit
    float m_minCarSeparation = 0;
    bool m_panToFollowPlayer = false;
    float m_maxPanAngle = 10;  // in degrees, from its original direction
    glm::vec3 m_lookAtOffset{0};
    bool m_isSlowMotionCam = false;
    float m_slowMotionMultiplier = 0.5f;

    /// Gives the view back to the track's camera, and switches its own camera off in any case.
    void HandBack() { SetTakenOver(false); }

protected:
    void OnCreated() override { HandBack(); }
    void OnFirstFrame() override;
    /// Runs after the cars have moved.
    void OnLateFrame() override;

private:
    void SetTakenOver(bool isActive);
    void PanTowards(glm::vec3 aim) const;

    bool m_isActive = false;
    glm::quat m_startRotation{1, 0, 0, 0};
    Ref<ChallengeRenderer> m_raceView;
    Ref<IRaceScreen> m_raceScenarioScreen;
};

}  // namespace gridlane
