// A rig of cameras on rails that a track can have. It shows the race instead of the track camera.
#pragma once

#include "engine/animation/animator.h"
#include "engine/cameras/virtual_camera.h"

namespace gridlane {

/// On all our tracks RaceDirector shows the race, with a camera of its own on the rig. A camera on rails is seen only
/// if it has a higher priority, as the tool for rigs (DollyRigCameraSetup) gives to those that it adds. Chase, which
/// every track has, is never seen in a race: the tool starts from it.
///
/// Everything depends on how far the player has come: the positions of the cameras on their paths, and the state "Race"
/// of the director, which turns the cameras and switches between them.
class DollyRigCameraController : public Component {
    DESCRIBE(DollyRigCameraController, Component, m_playableDirector, m_targetGroup, m_targetGroupPlayer,
             m_targetGroupOpponent, m_path, m_brain)
public:
    /// The director's state has this many frames for the whole race.
    static constexpr float kFrameAmountForDirector = 1000;
    static constexpr float kPlayableDirectorFPS = 60;

    Ref<SmoothPath> Path() const { return m_path; }
    void SetPath(SmoothPath* path) { m_path = path; }
    bool HasValidPath() const { return static_cast<bool>(m_path); }
    Ref<CameraBrain> Brain() const { return m_brain; }
    Ref<VirtualCamera> MainVirtualCamera() const { return Owner().FindBelow<VirtualCamera>(Inactive::Include); }
    void SetPlayableDirector(Animator* director) { m_playableDirector = director; }

    /// For a tool that has added or removed cameras.
    void FindCameras();
    void SetCamerasEnabled(bool enabled) const;
    /// From now on, the director's time changes only when UpdateCamera is called.
    void SetManualUpdateMode() const { UpdateCamera(0); }
    void SetupPlayback() const;
    /// `trackPercentage` goes from 0 to 1.
    void UpdateCamera(float trackPercentage) const;
    void SetupTrackers(bool isPlayerCar, SceneObject& car) const;

protected:
    void OnCreated() override;

private:
    OptionalRef<Animator> m_playableDirector;
    Ref<TargetGroup> m_targetGroup;  // both cars
    Ref<TargetGroup> m_targetGroupPlayer;
    Ref<TargetGroup> m_targetGroupOpponent;
    OptionalRef<SmoothPath> m_path;
    OptionalRef<CameraBrain> m_brain;

    std::vector<Ref<VirtualCamera>> m_dollyRigVirtualCameras;
    std::vector<Ref<TrackedDolly>> m_trackedDollys;
};

}  // namespace gridlane
