// A track's own cameras on rails, which show its race in place of the track camera.
#pragma once

#include "engine/animation/animator.h"
#include "engine/cameras/virtual_camera.h"

namespace gridlane {

/// All of it follows how far the player has come: the cameras' places on their paths, and the director, whose state
/// "Race" swings them about and chooses between them.
class DollyRigCameraController : public Component {
    DESCRIBE(DollyRigCameraController, Component, m_playableDirector, m_targetGroup, m_targetGroupPlayer,
             m_targetGroupOpponent, m_path, m_brain)
public:
    /// The director's state covers the whole race in so many frames.
    static constexpr float kFrameAmountForDirector = 1000;
    static constexpr float kPlayableDirectorFPS = 60;

    Ref<SmoothPath> Path() const { return m_path; }
    void SetPath(SmoothPath* path) { m_path = path; }
    bool HasValidPath() const { return static_cast<bool>(m_path); }
    Ref<CameraBrain> Brain() const { return m_brain; }
    Ref<VirtualCamera> MainVirtualCamera() const { return Owner().FindBelow<VirtualCamera>(Inactive::Include); }
    void SetPlayableDirector(Animator* director) { m_playableDirector = director; }

    /// For a tool that has added or removed some.
    void FindCameras();
    void SetCamerasEnabled(bool enabled) const;
    /// From now on the director's time passes only by UpdateCamera.
    void SetManualUpdateMode() const { UpdateCamera(0); }
    void SetupPlayback() const;
    /// From 0 to 1.
    void UpdateCamera(float trackPercentage) const;
    void SetupTrackers(bool isPlayerCar, SceneObject& car) const;

protected:
    void OnCreated() override;

private:
    OptionalRef<Animator> m_playableDirector;
    Ref<TargetGroup> m_targetGroup;  // the player's car and the opponent's
    Ref<TargetGroup> m_targetGroupPlayer;
    Ref<TargetGroup> m_targetGroupOpponent;
    OptionalRef<SmoothPath> m_path;
    OptionalRef<CameraBrain> m_brain;

    std::vector<Ref<VirtualCamera>> m_dollyRigVirtualCameras;
    std::vector<Ref<TrackedDolly>> m_trackedDollys;
};

}  // namespace gridlane
