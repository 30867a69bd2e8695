// Edits a curve of data/tracks: moves its points and smooths its bends.
#pragma once

#include <filesystem>
#include <set>

#include "engine/view/markers.h"
#include "tools/authoring/track_data/spline_point_editor_behaviour.h"

namespace gridlane {

struct TrackDataEditorConfig {
    bool m_showMainTrackSpline = true;
    Color m_mainTrackSplineColour{};
    bool m_showTrackCurvature = false;
    // Radii in metres: the mean of all bends, and that of the tightest bend.
    float m_averageCurvatureSeverity = SplinePoint::k_maxRadius;
    float m_maxCurvatureSeverity = SplinePoint::k_maxRadius;
    /// The colours for the tightest bend, a mean one, and a straight.
    std::vector<Color> m_curvatureSeverityColours{{1, 0, 0}, {1, 235.f / 255, 4.f / 255}, {0, 1, 0}};
    /// With how many neighbours on each side a point is smoothed.
    int m_curvatureSmoothingSamplePointCount = 1;

    Color ColourOf(float radius) const;

    MEMBERS(TrackDataEditorConfig, m_showMainTrackSpline, m_mainTrackSplineColour, m_showTrackCurvature,
            m_averageCurvatureSeverity, m_maxCurvatureSeverity, m_curvatureSeverityColours,
            m_curvatureSmoothingSamplePointCount)
};

/// Its children are the handles, one for each point. The simulation of races uses radius, turn and slope, which are
/// computed again wherever points have moved.
class TrackDataEditorBehaviour : public Component,
                                 public ISplinePointEditorSaveable,
                                 public ISplinePointEditorWorkable {
    DESCRIBE(TrackDataEditorBehaviour, Component, m_config)
public:
    using Handles = std::vector<Ref<SplinePointEditorBehaviour>>;

    TrackDataEditorConfig& Config() { return m_config; }

    /// Loads the track from its file. Unsaved changes are lost.
    void Open(const std::string& track);
    const std::filesystem::path& TrackFile() const { return m_file; }
    const std::vector<SplinePoint>& Points() const { return m_points; }
    const Handles& AllHandles() const { return m_handles; }
    bool HasChanges() const { return m_hasChanges; }

    /// Moves a point the whole way and its neighbours on each side the less the further away they are, so that the road
    /// gets no step.
    void Move(int middle, int neighbours, glm::vec3 by);
    void Save(const SplinePoint& point, int index) override;
    bool CanSmoothCurvature(int numSelected) const override { return numSelected >= 3; }
    void SmoothCurvatureForSelection(const Handles& selection) override;

    /// Writes all changes, or throws and writes nothing. Races assume that points are a metre apart, so stretches that
    /// were moved first get more or fewer points, and all handles are created again.
    void WriteFile();
    void DrawMarkers(Markers& markers) const;

protected:
    void OnCreated() override { DestroyHandles(); }

private:
    void DestroyHandles();
    void CreateHandles();
    void NoteMoved(int first, int last);
    void RespaceWhatMoved();
    glm::vec3 PlaceOf(int index) const;
    float HeadingAt(int index) const;
    void WorkOutShape(int firstMoved, int lastMoved);
    void MeasureCurvature();

    TrackDataEditorConfig m_config;
    std::filesystem::path m_file;
    std::vector<SplinePoint> m_points;
    Handles m_handles;
    std::set<int> m_moved;  // the points that were moved since the last save
    bool m_hasChanges = false;
};

}  // namespace gridlane
