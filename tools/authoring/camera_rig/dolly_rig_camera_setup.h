// Builds the path on which a track's rig carries its camera, and saves it into the track's template.
#pragma once

#include "engine/cameras/virtual_camera.h"
#include "engine/view/markers.h"
#include "features/race_view/cameras/dolly_rig_setup_data.h"
#include "features/race_view/cameras/follow_target_radius_controller.h"
#include "features/race_view/tracks/track_data.h"
#include "tools/authoring/camera_rig/camera_presets.h"
#include "tools/authoring/camera_rig/dolly_rig_smooth_path_custom.h"

namespace gridlane {

/// It works on the one track that stands in the scene. CameraRigPage is where a person uses it. What fails is logged,
/// and leaves the path as it was.
class DollyRigCameraSetup : public Component {
    DESCRIBE(DollyRigCameraSetup, Component, m_dummyPlayerCar, m_editorVirtualCamera, m_trackDataMode,
             m_splineDataCSVName, m_splinePointSpacing, m_smoothingAmount, m_cmCameraPreset, m_cameraDirectionVector,
             m_cameraDistance, m_previewGizmo, m_pathWidth, m_pathColor)
public:
    NAMED_ENUM_IN_CLASS(SetUpStatus, int, Waiting, DataChanged, Success, Failed)
    /// Where the direction from the track to the path is shown.
    NAMED_ENUM_IN_CLASS(PreviewGizmo, int, AtOrigin, FirstPoint, EveryPoint)

    static constexpr const char* k_cameraSetupSceneName = "CameraSetup";

    // ---- Settings, in metres. Who changes one calls OnSettingsChanged.

    TrackDataMode m_trackDataMode = TrackDataMode::TrackSpline;
    std::string m_splineDataCSVName;       // a curve of data/tracks, for a track that has none for the mode
    float m_splinePointSpacing = 30;       // between two waypoints
    float m_smoothingAmount = 10;          // the stretch of the curve whose mean is a waypoint
    glm::vec3 m_cameraDirectionVector{0};  // from the track to the path, of any length
    float m_cameraDistance = 100;
    PreviewGizmo m_previewGizmo = PreviewGizmo::AtOrigin;

    void OnSettingsChanged();
    void LoadCameraPreset(const std::string& name);
    /// Also makes a new one.
    void SaveCameraPreset(const std::string& name) const;

    // ---- The track and its rig

    /// There must be exactly one that is active.
    bool FindTrackData(bool displayErrors);
    /// Takes over the settings by which the track's path was built.
    void LoadCmSetupData();
    /// Lets go of the track's rig.
    void RemoveCameraAndPaths();
    Ref<TrackData> Track() const { return m_trackData; }
    bool IsExistingCmData() const { return m_isExistingCmData; }
    Ref<DollyRigSetupData> CmSetupData() const { return m_cmSetupData; }
    static std::string GetSplineDataName(const TrackData* trackData, TrackDataMode mode);

    // ---- The path

    /// With `doCreateEmpty` the waypoints stay as they are.
    void SetUp(bool doCreateEmpty);
    void ResetDollyPath();
    SetUpStatus CurrentStatus() const { return m_currentStatus; }
    /// None without a rig.
    Ref<DollyRigSmoothPathCustom> Path() const;
    float PathLength() const { return Path() ? Path()->Length() : 0; }

    // ---- Cameras besides the rig's own (dolly_rig_camera_setup_cameras.cpp)

    /// Those of the camera preset, with its shots. False without one.
    bool CreateCmCameras(SmoothPath& path);
    void RemoveCmCameras();
    void ReplaceCmCameras();
    /// It stands beside the path and zooms as the preview does, and is seen in place of all others.
    void CreateNewCameraFromPreview(const std::string& name);
    void MoveCameraFromPreview(VirtualCamera& camera) const;
    std::vector<Ref<VirtualCamera>> AddedCameras() const;

    std::filesystem::path TemplateFile() const;
    /// The path, how it was built, the added cameras and the shots. Throws when the file can't be written.
    void SavePrefabChanges() const;

    // ---- The preview

    VirtualCamera& EditorVirtualCamera() const { return *m_editorVirtualCamera; }
    Ref<TrackedDolly> EditorTrackedDolly() const { return m_editorVirtualCamera->Owner().Find<TrackedDolly>(); }
    /// To the point of the track that goes with the preview's place on the path.
    void UpdateDummyCarPositionAndRotation() const;
    Transform& DummyPlayerCar() const { return *m_dummyPlayerCar; }
    float CarScale() const { return CarModel().LocalScale().x; }
    void SetCarScale(float scale) const { CarModel().SetLocalScale(scale); }
    void DrawMarkers(Markers& markers) const;

protected:
    void OnCreated() override;

private:
    static constexpr int k_smoothingSamples = 30;

    bool CheckForExistingRig();
    void PrepareDollyPath();
    void LookUpTargetRadiusController();
    bool BuildPath();
    /// Into how many pieces the spacing cuts a curve; 0 when that can't be said.
    int NumPieces(float length) const;
    void DrawDirections(Markers& markers) const;
    Transform& CarModel() const { return m_dummyPlayerCar->Owner().Children().at(0)->GetTransform(); }
    DollyRigCameraController& Rig() const { return *m_trackData->m_dollyRigCameraController; }
    void JoinRig(SceneObject& camera, SmoothPath& path) const;

    Ref<Transform> m_dummyPlayerCar;  // its first child is the model
    Ref<VirtualCamera> m_editorVirtualCamera;
    std::shared_ptr<CmSetupCameraPreset> m_cmCameraPreset;
    float m_pathWidth = 6;
    Color m_pathColor{1, 0.57f, 0};

    Ref<TrackData> m_trackData;
    Ref<DollyRigSetupData> m_cmSetupData;
    Ref<FollowTargetRadiusController> m_targetRadiusCtrl;
    SetUpStatus m_currentStatus = SetUpStatus::Waiting;
    glm::vec3 m_cameraDirection{0};  // from the path to the track, 1 long
    bool m_isExistingCmData = false;
};

}  // namespace gridlane
