// The page of the lab's scene "TrackEditor": choose a stretch of a track, move or smooth it, save it.
#include <imgui.h>

#include "engine/core/log.h"
#include "engine/ui/immediate_gui.h"
#include "engine/view/look.h"
#include "tools/authoring/editor_view.h"
#include "tools/authoring/track_data/track_data_editor_behaviour.h"

namespace gridlane {

namespace {

using Gui = ImmediateGui;

// Shows the chosen stretch, which is m_middle with up to m_reach points on each side, and passes
// the edits on to the editor, which holds the points. m_middle is an index into them, so it must
// be brought back into range whenever their number changes.
class TrackDataPage : public Component {
    DESCRIBE(TrackDataPage, Component, m_editor, m_view, m_markers, m_track)
protected:
    void OnFirstFrame() override {
        Gui::Add(this, [this] { EditorView::Page("Track", [this] { Draw(); }); });
        Open(m_track);
    }

    void OnLateFrame() override {
        if (m_view->Click()) {
            m_middle = NearestTo(*m_view->Click());
        }
        // The markers are built again each frame, so they follow points that were just moved.
        m_markers->Clear();
        m_editor->DrawMarkers(*m_markers);
        for (const Ref<SplinePointEditorBehaviour>& handle : Selection()) {
            bool isMiddle = handle->Index() == m_middle;
            // The size grows with the distance of the view, so the spheres look about equally big
            // at any zoom. At a distance of 600 the middle one gets 5 and the others 2.
            m_markers->Sphere(handle->Point().m_pos, m_view->Distance() / (isMiddle ? 120 : 300), Look::kLink);
        }
    }

private:
    // Also serves to drop changes, by loading the current track again. The selection returns to
    // the middle of the track, as the old index may not exist in the new one.
    void Open(std::string track) {
        m_track = std::move(track);
        m_editor->Open(m_track);
        m_middle = Last() / 2;
        m_isAskingToSave = false;
        Bounds bounds;
        for (const SplinePoint& point : m_editor->Points()) {
            bounds.Include(point.m_pos);
        }
        m_view->Frame(bounds);
    }

    int Last() const { return static_cast<int>(m_editor->Points().size()) - 1; }

    // Compares distances on the screen, so depth plays no part. Of equally near points the one
    // with the lowest index wins.
    int NearestTo(glm::vec2 onScreen) const {
        const Camera& camera = *m_view->Owner().Find<Camera>();
        return std::ranges::min(m_editor->AllHandles(), {},
                                [&](const Ref<SplinePointEditorBehaviour>& handle) {
                                    return glm::distance(glm::vec2(camera.WorldToScreen(handle->Point().m_pos)),
                                                         onScreen);
                                })
            ->Index();
    }

    TrackDataEditorBehaviour::Handles Selection() const {
        auto first = m_editor->AllHandles().begin();
        // The range is cut off at the ends of the track, and the 1 is added because its end is
        // exclusive. Middle 5 and reach 20 give the points 0 to 25. They are neighbours in rising
        // order, as smoothing needs.
        return {first + std::max(m_middle - m_reach, 0), first + std::min(m_middle + m_reach, Last()) + 1};
    }

    void Draw() {
        DrawTracks();
        TrackDataEditorConfig& config = m_editor->Config();
        Gui::Toggle("Line", config.m_showMainTrackSpline);
        ImGui::SameLine();
        Gui::Toggle("Curvature", config.m_showTrackCurvature);
        Gui::Text(fmt::format("Tightest bend {:.1f} m, mean {:.1f} m", config.m_maxCurvatureSeverity,
                              config.m_averageCurvatureSeverity));
        ImGui::Separator();
        DrawSelection();
        ImGui::Separator();
        DrawPoint(*m_editor->AllHandles()[m_middle]);
        ImGui::Separator();
        if (Gui::Button("Drop the changes", m_editor->HasChanges())) {
            Open(m_track);
        }
        if (EditorView::SaveButton(m_editor->TrackFile(), m_editor->HasChanges(), m_isAskingToSave)) {
            m_editor->WriteFile();
            // Saving may have left fewer points, and DrawPoint uses m_middle as an index in the
            // next frame.
            m_middle = std::min(m_middle, Last());
            Log::Info(fmt::format("Saved {}. make_tracks.py would write it anew.", m_editor->TrackFile().string()));
        }
    }

    /// Another track can be chosen only after the changes are saved or dropped.
    void DrawTracks() {
        ImGui::BeginDisabled(m_editor->HasChanges());
        const bool isChosen = EditorView::ChooseCurve("Track", m_track);
        ImGui::EndDisabled();
        if (isChosen) {
            Open(m_track);
        }
    }

    void DrawSelection() {
        Gui::Text("Click a point, then drag its figures.");
        ImGui::SliderInt("Point", &m_middle, 0, Last(), "%d", ImGuiSliderFlags_AlwaysClamp);
        ImGui::SliderInt("And on each side", &m_reach, 0, 100, "%d", ImGuiSliderFlags_AlwaysClamp);
        const glm::vec3 before = m_editor->Points()[m_middle].m_pos;
        if (glm::vec3 place = before; ImGui::DragFloat3("Position", &place.x, 0.05f, 0, 0, "%.2f")) {
            // The widget changes the place itself, while Move wants the difference, which it
            // shares out among the neighbours. During a drag these small steps add up.
            m_editor->Move(m_middle, m_reach, place - before);
        }
        ImGui::SliderInt("Smooth over", &m_editor->Config().m_curvatureSmoothingSamplePointCount, 1, 20, "%d",
                         ImGuiSliderFlags_AlwaysClamp);
        Ref<ISplinePointEditorWorkable> workable = m_editor->AllHandles()[m_middle]->Workable();
        // Smoothing needs three points, as the two ends stay fixed. With a reach of 0 there is
        // just one.
        if (Gui::Button("Smooth", workable->CanSmoothCurvature(static_cast<int>(Selection().size())))) {
            workable->SmoothCurvatureForSelection(Selection());
        }
    }

    static void DrawPoint(SplinePointEditorBehaviour& handle) {
        // The widgets work on a copy, which goes back through the handle as a whole once something
        // has changed.
        SplinePoint point = handle.Point();
        // The stored slope is negative uphill, so the sign is turned for display. Subtracting from
        // 0 also keeps a level road from showing as -0.0.
        Gui::Text(fmt::format("Radius {:.1f} m, slope {:.1f} degrees", point.m_turnCircleRadius,
                              0 - glm::degrees(point.m_slopeTheta)));
        bool isChanged = ImGui::SliderFloat("Ramp angle", &point.m_rampAngle, -0.5f, 0.5f);
        // Uses |= rather than ||, which would skip drawing the remaining widgets once one of them
        // had changed.
        isChanged |= ImGui::SliderFloat("Speed limit", &point.m_speedLimitMPS, 0, 100, "%.1f m/s");
        isChanged |= Gui::Toggle("Cars can brake", point.m_canBrake);
        if (isChanged) {
            handle.Change(point);
        }
    }

    Ref<TrackDataEditorBehaviour> m_editor;
    Ref<EditorView> m_view;
    Ref<Markers> m_markers;
    std::string m_track;

    int m_middle = 0;
    int m_reach = 20;
    bool m_isAskingToSave = false;
};
DESCRIBED(TrackDataPage)

}  // namespace

}  // namespace gridlane
