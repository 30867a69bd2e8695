// Builds the path on which a track's rig carries its camera, and saves it into the track's template.
#pragma once

#include "engine/cameras/virtual_camera.h"
#include "engine/view/markers.h"
#include "features/race_view/cameras/dolly_rig_setup_data.h"
#include "features/race_view/tracks/track_data.h"
#include "tools/authoring/camera_rig/camera_presets.h"
#include "tools/authoring/camera_rig/dolly_rig_smooth_path_custom.h"

namespace gridlane {

/// It works on the only track in the scene. CameraRigPage is its user interface. If something fails, the error is
/// logged and the path stays as it was.
class DollyRigCameraSetup : public Component {
    DESCRIBE(DollyRigCameraSetup, Component, m_dummyPlayerCar, m_editorVirtualCamera, m_settings, m_cmCameraPreset,
             m_previewGizmo, m_pathWidth, m_pathColor)
public:
    NAMED_ENUM_IN_CLASS(SetUpStatus, int, Waiting, DataChanged, Success, Failed)
    /// At which points the preview shows the direction from the track to the path.
    NAMED_ENUM_IN_CLASS(PreviewGizmo, int, AtOrigin, FirstPoint, EveryPoint)

    static constexpr const char* k_cameraSetupSceneName = "CameraSetup";

    /// How the path is built. Lengths are in metres.
    struct Settings {
        TrackDataMode m_trackDataMode = TrackDataMode::TrackSpline;
        std::string m_splineDataCSVName{};     // a curve of data/tracks, used if the track has no curve for the mode
        float m_splinePointSpacing = 30;       // the distance between two waypoints
        float m_smoothingAmount = 10;          // a waypoint is the mean of this much of the curve
        glm::vec3 m_cameraDirectionVector{0};  // from the track to the path, of any length
        float m_cameraDistance = 100;
        MEMBERS(Settings, m_trackDataMode, m_splineDataCSVName, m_splinePointSpacing, m_smoothingAmount,
                m_cameraDirectionVector, m_cameraDistance)
    };
    const Settings& GetSettings() const { return m_settings; }
    void SetSettings(Settings settings);
    void LoadCameraPreset(const std::string& name);
    /// Overwrites the preset of that name, or creates it.
    void SaveCameraPreset(const std::string& name) const;

    // ---- The track and its rig

    /// Finds the scene's track. Fails unless exactly one is active.
    bool FindTrackData(bool displayErrors);
    /// Takes over the settings by which the track's path was built.
    void LoadCmSetupData();
    /// Stops working on the track's rig.
    void RemoveCameraAndPaths();
    Ref<TrackData> Track() const { return m_trackData; }
    /// The record on the track's template; null if the track has no rig.
    Ref<DollyRigSetupData> CmSetupData() const { return m_cmSetupData; }
    static std::string GetSplineDataName(const TrackData* trackData, TrackDataMode mode);

    // ---- The path

    /// With `doCreateEmpty` the waypoints stay as they are.
    void SetUp(bool doCreateEmpty);
    void ResetDollyPath();
    SetUpStatus CurrentStatus() const { return m_currentStatus; }
    /// Null if there is no rig.
    Ref<DollyRigSmoothPathCustom> Path() const;
    float PathLength() const { return Path() ? Path()->Length() : 0; }

    // ---- Cameras besides the rig's own (dolly_rig_camera_setup_cameras.cpp)

    /// Adds the cameras of the camera preset, with its shots. Returns false if there is no preset.
    bool CreateCmCameras(SmoothPath& path);
    void RemoveCmCameras();
    void ReplaceCmCameras();
    /// Adds a camera beside the path that zooms like the preview. During a race it is shown instead of all others.
    void CreateNewCameraFromPreview(const std::string& name);
    void MoveCameraFromPreview(VirtualCamera& camera) const;
    std::vector<Ref<VirtualCamera>> AddedCameras() const;

    std::filesystem::path TemplateFile() const;
    /// Saves the path, the settings it was built with, the added cameras and the shots. Throws if the file can't be
    /// written.
    void SavePrefabChanges() const;

    // ---- The preview

    VirtualCamera& EditorVirtualCamera() const { return *m_editorVirtualCamera; }
    Ref<TrackedDolly> EditorTrackedDolly() const { return m_editorVirtualCamera->Owner().Find<TrackedDolly>(); }
    /// Moves the car to the point of the track that belongs to the preview's place on the path.
    void UpdateDummyCarPositionAndRotation() const;
    Transform& DummyPlayerCar() const { return *m_dummyPlayerCar; }
    float CarScale() const { return CarModel().LocalScale().x; }
    void SetCarScale(float scale) const { CarModel().SetLocalScale(scale); }
    void DrawMarkers(Markers& markers) const;
    PreviewGizmo m_previewGizmo = PreviewGizmo::AtOrigin;

protected:
    void OnCreated() override;

private:
    static constexpr int k_smoothingSamples = 30;

    void FindRig();
    void PrepareDollyPath();
    bool BuildPath();
    /// The number of pieces into which the spacing divides a curve; 0 if it can't be computed.
    int NumPieces(float length) const;
    /// From the track to the path, of length 1.
    glm::vec3 Direction() const;
    void DrawDirections(Markers& markers) const;
    Transform& CarModel() const { return m_dummyPlayerCar->Owner().Children().at(0)->GetTransform(); }
    DollyRigCameraController& Rig() const { return *m_trackData->m_dollyRigCameraController; }
    void JoinRig(SceneObject& camera, SmoothPath& path) const;

    Ref<Transform> m_dummyPlayerCar;  // its first child is the model
    Ref<VirtualCamera> m_editorVirtualCamera;
    Settings m_settings;
    std::shared_ptr<CmSetupCameraPreset> m_cmCameraPreset;
    float m_pathWidth = 6;
    Color m_pathColor{1, 0.57f, 0};

    Ref<TrackData> m_trackData;
    Ref<DollyRigSetupData> m_cmSetupData;
    SetUpStatus m_currentStatus = SetUpStatus::Waiting;
};

}  // namespace gridlane
