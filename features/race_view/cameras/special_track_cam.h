// A camera that stands at a telling spot of a track.
#pragma once

#include "contracts/race_view/i_race_screen.h"
#include "engine/view/camera.h"

namespace gridlane {

class ChallengeRenderer;

/// It takes over from the track's camera while the leading car is on its stretch, if the cars were close enough, and
/// may slow the race down meanwhile. Distances are metres along the track.
class SpecialTrackCam : public Component {
    DESCRIBE(SpecialTrackCam, Component, m_triggerOnDist, m_triggerOffDist, m_maxCarSeparation, m_minCarSeparation,
             m_panToFollowPlayer, m_maxPanAngle, m_lookAtOffset, m_isSlowMotionCam, m_slowMotionMultiplier)
public:
    float m_triggerOnDist = 0;
    float m_triggerOffDist = 0;    // 0: no limit
    float m_maxCarSeparation = 0;  // 0: no limit
    float m_minCarSeparation = 0;
    bool m_panToFollowPlayer = false;
    float m_maxPanAngle = 10;  // degrees from the way it was placed
    glm::vec3 m_lookAtOffset{0};
    bool m_isSlowMotionCam = false;
    float m_slowMotionMultiplier = 0.5f;

    /// Its own camera is off afterwards, whether it had taken over or not.
    void HandBack() { SetTakenOver(false); }

protected:
    void OnCreated() override { HandBack(); }
    void OnFirstFrame() override;
    /// When the cars have moved.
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
