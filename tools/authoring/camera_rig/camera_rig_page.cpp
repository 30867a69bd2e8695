// The page of the lab's scene "CameraSetup": choose a track, build its camera's path, look at it, save it.
#include <imgui.h>

#include "contracts/game/game.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/scene/scene.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/light.h"
#include "engine/view/look.h"
#include "features/race_view/scenery/road.h"
#include "match/races/challenge_list.h"
#include "tools/authoring/camera_rig/dolly_rig_camera_setup.h"
#include "tools/authoring/editor_view.h"
#include "tools/race_view/race_watcher.h"

namespace gridlane {

namespace {

using Gui = ImmediateGui;

// Draws the entries of the enum as a row of radio buttons. Returns true only if the value really
// changed, not on a click on the entry that is already chosen; DrawNew relies on this to tell
// whether the settings need to be set again.
template <NamedEnum E>
bool Choose(const char* label, E& value) {
    const E before = value;
    Gui::Text(label);
    for (const EnumType::Entry& entry : TypeOf<E>().Entries()) {
        ImGui::SameLine();
        if (ImGui::RadioButton(entry.name.c_str(), value == static_cast<E>(entry.value))) {
            value = static_cast<E>(entry.value);
        }
        Gui::Note(entry.name);
    }
    return value != before;
}

// The page is in one of three conditions: loading (m_isOpen is false), editing, or watching a
// race. Open moves it from the first to the second, and the watcher's state tells the third.
// OnLateFrame and Draw each work this out anew in every frame, so no other switch has to be kept
// in step.
class CameraRigPage : public Component {
    DESCRIBE(CameraRigPage, Component, m_tool, m_view, m_markers, m_watcher, m_race)
public:
    NAMED_ENUM_IN_CLASS(SetupSection, int, New, Edit, Preview)

protected:
    void OnFirstFrame() override {
        Scene::SetActive(*Scene::Create(DollyRigCameraSetup::k_cameraSetupSceneName));
        Gui::Add(this, [this] { EditorView::Page("Camera rig", [this] { Draw(); }); });
        StartRoutine(Open(m_race.race));
    }

    void OnLateFrame() override {
        // This relies on the order of the watcher's states: whatever comes after Loaded counts as
        // a race.
        const bool isRacing = m_watcher->GetState() > RaceWatcher::State::Loaded;
        const bool isEditing = m_isOpen && !isRacing;
        m_view->Owner().SetActive(!isRacing);
        m_tool->DummyPlayerCar().Owner().SetActive(isEditing && m_tool->Path());
        // This comes before the early return, so that no markers of the last edited frame stay
        // visible during a race or while another track loads.
        m_markers->Clear();
        if (!isEditing) {
            return;
        }
        Surroundings::SwitchFogOff();  // seen from above, everything would be hidden in it
        Preview();
        // Preview has just set this. While the camera rides the dolly the view is disabled, and
        // the path isn't drawn in front of it.
        if (m_view->IsEnabled()) {
            m_tool->DrawMarkers(*m_markers);
            MarkWaypoints();
        }
    }

private:
    // The name is taken by value because the routine goes on over several frames, when a string of
    // the caller may be gone.
    Routine Open(std::string race) {
        // Cleared before the first wait, so that Draw and OnLateFrame leave the track alone while
        // it is being replaced, and no question about saving carries over to the next track.
        m_isOpen = m_isAskingToSave = false;
        m_race.race = race;
        AWAIT(NextFrame);  // the race view reacts only from its first frame on
        // Forgets the old track's record before the new track is loaded. Path() is null from here
        // until LoadCmSetupData has found the new rig.
        m_tool->RemoveCameraAndPaths();
        m_watcher->Load(m_race);
        AWAIT(Until([this] { return m_watcher->GetState() == RaceWatcher::State::Loaded; }));
        // This must be read before m_isOpen is set: from then on OnLateFrame switches the fog off.
        // DrawPreview puts this copy back when a race starts.
        m_fog = Surroundings::GetFog();
        m_isOpen = m_tool->FindTrackData(true);
        m_tool->LoadCmSetupData();
        m_view->Frame(m_tool->Track()->Owner().Find<Road>()->GetCourse().GetBounds());
    }

    // Moves the preview along the path and decides who steers the camera: the view, or the dolly
    // if the user rides it. Leaving the section "Preview" gives the camera back to the view, even
    // if the toggle stays on.
    void Preview() {
        const bool ridesDolly = m_isPreviewDolly && m_tool->Path() && m_currentSection == SetupSection::Preview;
        m_view->SetEnabled(!ridesDolly);
        Camera& camera = *m_view->Owner().Find<Camera>();
        // Set again in each frame, because a ride on the dolly overwrites it with the virtual
        // camera's own value.
        camera.fieldOfView = 40;
        if (!m_tool->Path()) {
            return;
        }
        // Progress is a share of the path from 0 to 1, so the speed is divided by the length: 20
        // m/s on a path of 400 m adds 0.05 per second, and the ride takes 20 s. The lower bound of
        // 1 m avoids a division by zero on an emptied path.
        m_previewProgress +=
            static_cast<float>(m_previewSpeed) * Clock::FrameTime() / std::max(m_tool->PathLength(), 1.f);
        m_previewProgress = m_isPreviewLoop && m_previewProgress > 1 ? 0 : std::min(m_previewProgress, 1.f);
        // The dolly comes first, because the car's place is worked out from the dolly's position.
        m_tool->EditorTrackedDolly()->position = m_previewProgress;
        m_tool->UpdateDummyCarPositionAndRotation();
        if (ridesDolly) {
            VirtualCamera::View view = m_tool->EditorVirtualCamera().Update();
            camera.GetTransform().SetPosition(view.position);
            camera.GetTransform().SetRotation(view.rotation);
            camera.fieldOfView = view.fieldOfView;
        }
    }

    /// Marks the waypoints. A click near one selects it.
    void MarkWaypoints() {
        Ref<DollyRigSmoothPathCustom> path = m_tool->Path();
        if (!path || m_currentSection != SetupSection::Edit) {
            return;
        }
        for (int i = 0; i < std::ssize(path->Waypoints()); ++i) {
            glm::vec3 place = path->Waypoints()[i].position;
            glm::vec2 onScreen(m_view->Owner().Find<Camera>()->WorldToScreen(place));
            // The distance is measured on the screen, so a waypoint is equally easy to hit from
            // near and far. If several lie within reach of the click, the last one along the path
            // wins, since the loop goes on.
            if (m_view->Click() && glm::distance(*m_view->Click(), onScreen) < 12) {
                m_waypoint = i;
            }
            // The size grows with the view's distance, so that the spheres look about equally big
            // at any zoom.
            m_markers->Sphere(place, m_view->Distance() / 220, i == m_waypoint ? Look::kLink : Look::kText);
            if (i == m_waypoint && path->m_isSoftSelectionVisible) {
                m_markers->WireSphere(place, path->m_softSelectionIn, Look::kLink);
                m_markers->WireSphere(place, path->m_softSelectionOut, Look::kQuiet);
            }
        }
    }

    void Draw() {
        if (!m_isOpen) {
            Gui::Text("Loading the track...");
            return;
        }
        if (m_watcher->GetState() > RaceWatcher::State::Loaded) {
            if (Gui::Button("Back to the editor")) {
                m_watcher->Stop();
            }
            return;
        }
        DrawTracks();
        if (!m_tool->Path()) {
            Gui::Text("This track has no rig: its camera follows the road by itself.");
            return;
        }
        Choose("Section", m_currentSection);
        ImGui::Separator();
        m_currentSection == SetupSection::New    ? DrawNew()
        : m_currentSection == SetupSection::Edit ? DrawEdit()
                                                 : DrawPreview();
        ImGui::Separator();
        Gui::Text(fmt::format("{}: {} waypoints, {:.0f} m", ToText(m_tool->CurrentStatus()),
                              m_tool->Path()->Waypoints().size(), m_tool->PathLength()));
        if (EditorView::SaveButton(m_tool->TemplateFile(), true, m_isAskingToSave)) {
            m_tool->SavePrefabChanges();
            Log::Info("Saved " + m_tool->TemplateFile().string());
        }
    }

    /// A list of the tracks, each with the first race that is run on it.
    void DrawTracks() {
        // ImGui wants EndCombo only if BeginCombo returned true, hence the early return for a
        // closed list.
        bool isOpen = ImGui::BeginCombo("Track", m_tool->Track()->Owner().Name().c_str());
        if (!isOpen) {
            Gui::Note("Track");
            return;
        }
        ImGui::TextDisabled("What isn't saved is lost.");
        std::set<std::string> listed;
        for (const std::shared_ptr<ChallengeData>& race : Game::ChallengeList()->Challenges()) {
            // The insertion succeeds only the first time a track turns up, so later races on the
            // same track are skipped.
            if (const std::string& track = race->m_trackTemplateFilename; listed.insert(track).second) {
                if (ImGui::Selectable(track.c_str())) {
                    StartRoutine(Open(race->Name()));
                }
                Gui::Note(track);
            }
        }
        ImGui::EndCombo();
    }

    void DrawNew() {
        DollyRigCameraSetup& tool = *m_tool;
        // The widgets work on a copy. It is handed back only after a change, because SetSettings
        // sets the status to DataChanged, which would otherwise wipe out the result of "Build the
        // path" in the next frame.
        DollyRigCameraSetup::Settings settings = tool.GetSettings();
        bool isChanged = Choose("From", settings.m_trackDataMode);
        // The curve can be chosen only where the track names none for this mode, because BuildPath
        // prefers the track's own.
        if (tool.GetSplineDataName(tool.Track().Get(), settings.m_trackDataMode).empty()) {
            isChanged |= EditorView::ChooseCurve("Curve", settings.m_splineDataCSVName);
        }
        // The operator |= always evaluates its right side. With || the remaining sliders would
        // vanish for a frame once one of them had changed.
        isChanged |= ImGui::SliderFloat("Spacing", &settings.m_splinePointSpacing, 1, 100, "%.0f m");
        isChanged |= ImGui::SliderFloat("Smoothing", &settings.m_smoothingAmount, 0, 100, "%.0f m");
        isChanged |= ImGui::SliderFloat3("Direction", &settings.m_cameraDirectionVector.x, -1, 1, "%.2f");
        isChanged |= ImGui::SliderFloat("Distance", &settings.m_cameraDistance, 0, 200, "%.0f m");
        if (isChanged) {
            tool.SetSettings(settings);
        }
        Choose("Show", tool.m_previewGizmo);
        Gui::Text("Presets");
        for (const std::string& preset : m_presets) {
            ImGui::SameLine();
            if (Gui::Button(preset)) {
                tool.LoadCameraPreset(preset);
            }
        }
        NameField();
        if (EditorView::SaveButton(CmCameraDirectionPreset::FileOf(m_name.data()), m_name[0] != 0,
                                   m_isAskingToSavePreset, "Save as preset")) {
            tool.SaveCameraPreset(m_name.data());
            // The list is read from the folder only at the start and here, so a new preset gets
            // its button at once.
            m_presets = CmCameraDirectionPreset::Names();
        }
        if (Gui::Button("Build the path")) {
            tool.SetUp(false);
        }
        ImGui::SameLine();
        if (Gui::Button("Empty the path")) {
            tool.ResetDollyPath();
        }
        Gui::Text("A track that is saved with an empty path lays it along its road again.");
    }

    void DrawEdit() {
        DollyRigSmoothPathCustom& path = *m_tool->Path();
        if (path.Waypoints().empty()) {
            return;
        }
        Gui::Text("Click a waypoint, then drag its figures.");
        const int last = static_cast<int>(path.Waypoints().size()) - 1;
        ImGui::SliderInt("Waypoint", &m_waypoint, 0, last);
        // The index may come from a longer path that was edited before, and ImGui lets the user
        // type a figure beyond a slider's range. With 10 waypoints, 14 becomes 9.
        m_waypoint = std::clamp(m_waypoint, 0, last);
        const glm::vec3 before = path.Waypoints()[m_waypoint].position;
        // The widget changes a copy, and the path is told the offset rather than the new place.
        // Equal limits of 0 mean that ImGui sets no bounds.
        if (glm::vec3 place = before; ImGui::DragFloat3("Position", &place.x, 0.1f, 0, 0, "%.1f")) {
            path.MoveWaypoint(m_waypoint, place - before);
        }
        Choose("Soft selection", path.m_softSelectionState);
        Gui::Toggle("Show its reach", path.m_isSoftSelectionVisible);
        if (path.m_softSelectionState == DollyRigSmoothPathCustom::SoftSelectionStates::Handles) {
            // Each slider is bounded by the other's value, so that dragging keeps min <= in <= out
            // <= max.
            ImGui::SliderFloat("In", &path.m_softSelectionIn, path.m_softSelectionMin, path.m_softSelectionOut,
                               "%.0f m");
            ImGui::SliderFloat("Out", &path.m_softSelectionOut, path.m_softSelectionIn, path.m_softSelectionMax,
                               "%.0f m");
        }
    }

    void DrawPreview() {
        ImGui::SliderFloat("Progress", &m_previewProgress, 0, 1);
        ImGui::SliderInt("Speed", &m_previewSpeed, 0, 100, "%d m/s");
        Gui::Toggle("Loop", m_isPreviewLoop);
        ImGui::SameLine();
        Gui::Toggle("Ride the dolly", m_isPreviewDolly);
        // The widget edits two floats in a row, starting at x.
        ImGui::SliderFloat2("Right, up", &m_tool->EditorTrackedDolly()->offset.x, -30, 30, "%.1f m");
        ImGui::SliderFloat("Field of view", &m_tool->EditorVirtualCamera().fieldOfView, 5, 90, "%.0f");
        if (float scale = m_tool->CarScale(); ImGui::SliderFloat("Car scale", &scale, 0.5f, 10, "%.1f")) {
            m_tool->SetCarScale(scale);
        }
        if (Gui::Button("Watch a race")) {
            // Editing has switched the fog off, and the race should look as its scenery intends.
            Surroundings::SetFog(m_fog);
            m_watcher->Start();
        }
        ImGui::Separator();
        DrawCameras();
    }

    void DrawCameras() {
        NameField();
        if (Gui::Button("Add this camera", m_name[0] != 0)) {
            m_tool->CreateNewCameraFromPreview(m_name.data());
        }
        for (const Ref<VirtualCamera>& camera : m_tool->AddedCameras()) {
            if (Gui::Button(fmt::format("Move {} here", camera->Owner().Name()))) {
                m_tool->MoveCameraFromPreview(*camera);
            }
        }
        if (Gui::Button("Use the preset's cameras")) {
            m_tool->ReplaceCmCameras();
        }
        ImGui::SameLine();
        if (Gui::Button("Remove added cameras", !m_tool->AddedCameras().empty())) {
            m_tool->RemoveCmCameras();
        }
    }

    /// The name of what the button beside it creates.
    void NameField() {
        // The presets and the cameras share this buffer, so a name typed in one section is still
        // there in the other.
        ImGui::InputTextWithHint("##Name", "Name", m_name.data(), m_name.size());
        Gui::Note("Name");
        ImGui::SameLine();
    }

    Ref<DollyRigCameraSetup> m_tool;
    Ref<EditorView> m_view;
    Ref<Markers> m_markers;
    Ref<RaceWatcher> m_watcher;
    RaceToWatch m_race;

    bool m_isOpen = false;
    bool m_isAskingToSave = false;
    bool m_isAskingToSavePreset = false;
    Fog m_fog;  // the fog of the track's scenery
    SetupSection m_currentSection = SetupSection::New;
    std::vector<std::string> m_presets = CmCameraDirectionPreset::Names();
    // Holds 31 characters and the closing zero. A first character of 0 means that there is no
    // name, which disables the buttons that need one.
    std::array<char, 32> m_name{};
    // Not reset when another track is opened; DrawEdit clamps it before using it as an index.
    int m_waypoint = 0;
    float m_previewProgress = 0;
    // At 0 the preview stands still, and only the slider "Progress" moves it.
    int m_previewSpeed = 0;
    bool m_isPreviewLoop = false;
    bool m_isPreviewDolly = false;
};
DESCRIBED(CameraRigPage)

}  // namespace

}  // namespace gridlane
