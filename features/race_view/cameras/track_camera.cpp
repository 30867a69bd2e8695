/*
 * Decides who draws the track and where: this component's own camera, on the screen or for a still
 * picture, or the cameras of a dolly rig. SetMode arrives by an event; it stops any capture that
 * is still under way, sets up the camera, lets ChooseBetweenCameraAndRig pick one of the two, and
 * sets the blur last. A rig can arrive after the mode, so SetDollyRigController makes that choice
 * again. The modes go back to the values that OnCreated saved from the camera.
 */
#include "features/race_view/cameras/track_camera.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(TrackCamera)

static const bool s_registered = ModuleTable::Register<TrackCamera>();

void TrackCamera::OnCreated() {
    // The texture has to exist before the blur is handed it below.
    CreateTrackRenderTexture();
    if (m_camera) {
        m_camera->hearsPointer = false;
        m_camera->SetEnabled(false);  // until a mode needs it
        // Read before any mode is set, because the modes and ShowTrack overwrite these values on
        // the camera itself.
        m_initialFieldOfView = m_camera->fieldOfView;
        m_initialLayers = m_camera->layers;
        m_initialBackgroundColour = m_camera->background;
        m_cameraSettingsScript = m_camera->Owner().Find<CameraSettings>();
    }
    if (m_hologramCamera) {
        m_hologramCamera->hearsPointer = false;
        m_hologramCamera->SetEnabled(false);
    }
    if (m_trackCameraBlur) {
        m_trackCameraBlur->SetTrackTexture(m_renderTexture);
        m_trackCameraBlur->SetEnabled(false);
    }
}

void TrackCamera::CreateTrackRenderTexture() {
    // At least 1 each way, so that a window without a size doesn't lead to a division by zero.
    glm::vec2 screen = glm::max(Window::ScreenSize(), 1);
    // Keeps the proportions of the screen: 512 wide on a screen of 1920 x 1080 gives 512 * 1080 /
    // 1920 = 288.
    auto height = static_cast<int>(std::lrint(static_cast<float>(m_renderTextureSize) * screen.y / screen.x));
    // At least 2 high, since the blur works at half this size and needs a pixel there.
    m_renderTexture = std::make_shared<engine::RenderTexture>(glm::ivec2(m_renderTextureSize, std::max(height, 2)),
                                                              TargetKind::ColorsAndDepth);
    if (m_camera) {
        m_camera->SetTarget(m_renderTexture);
    }
}

void TrackCamera::OnFirstFrame() {
    m_eventSubscriptions.Listen(this, {UIEventCode::TrackCamera_SetMode}, &TrackCamera::SetMode);
    m_eventSubscriptions.Listen(this, {GameEventCode::DollyRig_SetRaceVirtualCameraTargetPlayer},
                                &TrackCamera::OnPlayerTarget);
    m_eventSubscriptions.Listen(this, {GameEventCode::DollyRig_SetRaceVirtualCameraTargetOpponent},
                                &TrackCamera::OnOpponentTarget);
    m_eventSubscriptions.Listen(this, {GameEventCode::Race_Player_Finished}, &TrackCamera::OnPlayerFinished);
}

// ---- Modes

void TrackCamera::SetMode(Mode mode) {
    // Without a camera the mode isn't even stored, so m_mode stays None.
    if (!m_camera) {
        return;
    }
    // A capture that is still waiting would otherwise switch the camera off in the middle of the
    // new mode.
    StopRoutine(m_capture);
    m_mode = mode;
    if (mode == Mode::RaceView || mode == Mode::MapView) {
        DrawToScreen(m_initialBackgroundColour);
    } else if (mode == Mode::TrackView) {
        m_capture = StartRoutine(CaptureTrackViewRenderTexture());
    } else if (mode == Mode::UIBackground) {
        DrawToScreen(m_uiBackgroundColour);
        m_camera->fieldOfView = m_initialFieldOfView;
    }
    // None leaves the camera and the rig as the last mode had them.
    if (mode != Mode::None) {
        ChooseBetweenCameraAndRig();
    }
    SetupBloomAndBlurForMode(mode);
}

void TrackCamera::ShowTrack(bool isShown) const {
    if (m_camera) {
        // Works on the layers alone, so it neither depends on the mode nor disturbs whether the
        // camera is enabled.
        m_camera->layers = isShown ? m_initialLayers : 0;
    }
}

// Needs m_camera, which SetMode has checked.
void TrackCamera::DrawToScreen(const Color& background) const {
    m_camera->clear = Camera::Clear::Color;
    m_camera->background = background;
    m_camera->SetEnabled(true);
    // No target means the screen; until then the camera has the texture from
    // CreateTrackRenderTexture.
    m_camera->SetTarget(nullptr);
}

void TrackCamera::ChooseBetweenCameraAndRig() const {
    // In any other mode the rig's cameras are switched off, even if the rig is usable.
    bool rigShows = m_mode == Mode::RaceView && IsUsingDollyRig();
    if (m_dollyRigCameraController) {
        m_dollyRigCameraController->SetCamerasEnabled(rigShows);
    }
    if (rigShows && Brain() && m_cameraSettingsScript) {
        // The rig's camera may have been created just now, with the effects that the quality level gives it.
        if (Ref<CameraSettings> settings = Brain()->Owner().Find<CameraSettings>()) {
            settings->m_enablePostEffects = m_cameraSettingsScript->m_enablePostEffects;
        }
    }
    // The camera's whole object is switched, not its enabled flag, so what the mode chose for that
    // flag still holds when the rig goes away.
    m_camera->Owner().SetActive(!rigShows);
    if (m_cameraSettingsScript) {
        m_cameraSettingsScript->SetEnabled(m_mode != Mode::UIBackground);  // a plain colour needs no effects
    }
}

void TrackCamera::SetupBloomAndBlurForMode(Mode mode) const {
    auto settings = std::ranges::find(m_cameraSettings, mode, &Settings::m_mode);
    // A mode that isn't in the list leaves the blur as it was.
    if (settings != m_cameraSettings.end() && m_trackCameraBlur) {
        bool isTooCostly = mode == Mode::UIBackground && Game::IsLowPowerDevice();
        m_trackCameraBlur->SetEnabled(settings->m_blurEnabled && !isTooCostly);
    }
}

Routine TrackCamera::CaptureTrackViewRenderTexture() {
    m_camera->clear = Camera::Clear::Color;
    m_camera->background = m_initialBackgroundColour;
    m_camera->SetEnabled(true);
    // SetMode switches the blur on only after it has started this routine, so the camera must go
    // on drawing for some frames for a blurred picture to be made.
    AWAIT(NextFrame);
    AWAIT(NextFrame);
    AWAIT(Until(&Graphics::IsComplete));  // the still would lack whatever isn't loaded yet
    // From here on nothing draws into the texture, so it keeps the last picture.
    m_camera->SetEnabled(false);
    if (m_trackCameraBlur) {
        m_trackCameraBlur->SetEnabled(false);
    }
}

void TrackCamera::EnablePostEffects(const SceneObject& track) const {
    for (const SceneObject* root : {&std::as_const(Owner()), &track}) {
        // Inactive objects count too, because this camera's own object is inactive while the rig
        // shows.
        for (const Ref<CameraSettings>& settings : root->FindAllBelow<CameraSettings>(Inactive::Include)) {
            settings->m_enablePostEffects = true;
        }
    }
}

// ---- The rig

bool TrackCamera::AreRigsWanted() {
    return FeatureSetManager::CameraSplines() || IsCameraSetupSceneActive();
}

bool TrackCamera::IsUsingDollyRig() const {
    // A rig without a valid path doesn't count, and the own camera goes on drawing.
    return m_dollyRigCameraController && m_dollyRigCameraController->HasValidPath() && AreRigsWanted();
}

Ref<CameraBrain> TrackCamera::Brain() const {
    // Null without a rig, so callers have to check.
    return m_dollyRigCameraController ? m_dollyRigCameraController->Brain() : nullptr;
}

void TrackCamera::SetDollyRigController(const Ref<DollyRigCameraController>& controller) {
    // Null takes the rig away; in RaceView the choice below then makes the own camera's object
    // active again.
    m_dollyRigCameraController = controller;
    if (controller) {
        controller->SetManualUpdateMode();
    }
    if (m_camera && m_mode == Mode::RaceView) {
        ChooseBetweenCameraAndRig();  // the mode was set before the track was there
    }
}

void TrackCamera::SetDollyRigSmoothPath() {
    m_playerFinishedRace = false;
    if (m_dollyRigCameraController) {
        m_dollyRigCameraController->SetupPlayback();
    }
}

void TrackCamera::UpdateTrackedDollyPathPosition(float raceProgress) {
    constexpr float k_raceFinishProgressBuffer = 0.01f;
    if (m_dollyRigCameraController) {
        m_dollyRigCameraController->UpdateCamera(raceProgress);
        m_playerFinishedRace = m_playerFinishedRace || raceProgress >= 1 - k_raceFinishProgressBuffer;
    }
}

void TrackCamera::SetupTracker(bool isPlayerCar, Transform& car) const {
    // A car that is announced while there is no rig isn't remembered, so the controller has to be
    // set before the target events come.
    if (m_dollyRigCameraController) {
        m_dollyRigCameraController->SetupTrackers(isPlayerCar, car.Owner());
    }
}

}  // namespace gridlane
