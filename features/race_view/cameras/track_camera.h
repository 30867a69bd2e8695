// The camera that shows the track behind the screens.
#pragma once

#include "contracts/race_view/i_track_camera.h"
#include "contracts/race_view/track_camera_mode.h"
#include "features/race_view/cameras/dolly_rig_camera_controller.h"
#include "features/race_view/cameras/track_camera_blur.h"
#include "features/race_view/rendering/camera_settings.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// Screens set its mode by the event TrackCamera_SetMode:
///   RaceView, MapView   draws the track on the screen; during a race, the track's rig may do that instead
///   TrackView           takes one blurred picture of the track, which stays in its RenderTexture, and stops drawing
///   UIBackground        only clears the screen
/// The object with this component is the dolly, which the race view moves. The camera is a child of it.
class TrackCamera : public Component, public ITrackCamera {
    DESCRIBE(TrackCamera, Component, m_camera, m_hologramCamera, m_trackCameraBlur, m_cameraSettings,
             m_renderTextureSize, m_uiBackgroundColour)
public:
    using Mode = TrackCameraMode;

    struct Settings {
        Mode m_mode = Mode::None;
        bool m_blurEnabled = false;
        MEMBERS(Settings, m_mode, m_blurEnabled)
    };

    /// True when the feature is switched on, and in the scene for setting up rigs.
    static bool AreRigsWanted();
    static bool IsCameraSetupSceneActive() { return Scene::Active().Name() == "CameraSetup"; }

    Ref<Camera> GetCamera() const override { return m_camera; }
    bool IsUsingDollyRig() const override;
    Ref<CameraBrain> Brain() const override;
    Transform& Dolly() const { return GetTransform(); }
    Ref<Camera> HologramCamera() const { return m_hologramCamera; }
    Ref<CameraSettings> CameraSettingsScript() const { return m_cameraSettingsScript; }
    const std::shared_ptr<engine::RenderTexture>& RenderTexture() const { return m_renderTexture; }

    void SetMode(Mode mode);
    /// The track is hidden while it is being built, because drawing it would take time, and its light isn't ready.
    void ShowTrack(bool isShown) const;
    void SetCurrentWeather(WeatherEffect weather) const { CameraSettings::SetCurrentWeather(weather); }
    /// Switches on the effects of this camera and of those that belong to the track, which start without them on the
    /// lowest quality level.
    void EnablePostEffects(const SceneObject& track) const;

    void SetDollyRigController(const Ref<DollyRigCameraController>& controller);
    void ResetDollyRigDollyPath() { SetDollyRigController(nullptr); }
    /// Moves the rig back to the start of its path.
    void SetDollyRigSmoothPath();
    /// `raceProgress` goes from 0 to 1.
    void UpdateTrackedDollyPathPosition(float raceProgress);

protected:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override { m_eventSubscriptions.clear(); }

private:
    void CreateTrackRenderTexture();
    void DrawToScreen(const Color& background) const;
    void ChooseBetweenCameraAndRig() const;
    void SetupBloomAndBlurForMode(Mode mode) const;
    Routine CaptureTrackViewRenderTexture();
    void OnPlayerTarget(Transform& car) { SetupTracker(true, car); }
    void OnOpponentTarget(Transform& car) { SetupTracker(false, car); }
    void SetupTracker(bool isPlayerCar, Transform& car) const;
    void OnPlayerFinished() { m_playerFinishedRace = true; }

    OptionalRef<Camera> m_camera;
    OptionalRef<Camera> m_hologramCamera;
    OptionalRef<TrackCameraBlur> m_trackCameraBlur;
    std::vector<Settings> m_cameraSettings;
    int m_renderTextureSize = 512;  // the width of the texture
    Color m_uiBackgroundColour{1, 1, 1};

    Mode m_mode = Mode::None;
    Ref<DollyRigCameraController> m_dollyRigCameraController;
    Ref<CameraSettings> m_cameraSettingsScript;
    std::shared_ptr<engine::RenderTexture> m_renderTexture;
    Subscriptions m_eventSubscriptions;
    Started m_capture;
    float m_initialFieldOfView = 0;
    uint32_t m_initialLayers = 0;
    Color m_initialBackgroundColour;
    bool m_playerFinishedRace = false;
};

}  // namespace gridlane
