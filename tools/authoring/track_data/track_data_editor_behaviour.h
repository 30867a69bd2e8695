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
    // Radii in metres: the mean of all bends, and the tightest.
    float m_averageCurvatureSeverity = SplinePoint::k_maxRadius;
    float m_maxCurvatureSeverity = SplinePoint::k_maxRadius;
    /// Of the tightest bend, of the mean one, and of a straight.
    std::vector<Color> m_curvatureSeverityColours{{1, 0, 0}, {1, 235.f / 255, 4.f / 255}, {0, 1, 0}};
    /// A point is smoothed with so many neighbours on each side.
    int m_curvatureSmoothingSamplePointCount = 1;

    Color ColourOf(float radius) const;

    MEMBERS(TrackDataEditorConfig, m_showMainTrackSpline, m_mainTrackSplineColour, m_showTrackCurvature,
            m_averageCurvatureSeverity, m_maxCurvatureSeverity, m_curvatureSeverityColours,
            m_curvatureSmoothingSamplePointCount)
};

/// Its children are the handles, one for each point. Radius, turn and slope, which races go by, follow from the places
/// wherever those have changed.
class TrackDataEditorBehaviour : public Component,
                                 public ISplinePointEditorSaveable,
                                 public ISplinePointEditorWorkable {
    DESCRIBE(TrackDataEditorBehaviour, Component, m_config)
public:
    using Handles = std::vector<Ref<SplinePointEditorBehaviour>>;

    TrackDataEditorConfig& Config() { return m_config; }

    /// From its file; what wasn't saved is lost.
    void Open(const std::string& track);
    const std::filesystem::path& TrackFile() const { return m_file; }
    const std::vector<SplinePoint>& Points() const { return m_points; }
    const Handles& AllHandles() const { return m_handles; }
    bool HasChanges() const { return m_hasChanges; }

    /// The points in the middle of the selection go all the way and its ends hardly at all, so that the road has no
    /// step.
    void Move(const Handles& selection, glm::vec3 by);
    void Save(const SplinePoint& point, int index) override;
    bool CanSmoothCurvature(int numSelected) const override { return numSelected >= 3; }
    void SmoothCurvatureForSelection(const Handles& selection) override;

    /// All or nothing; throws when it can't. A race takes each point for a metre, so stretches that were moved get
    /// more points or fewer first, and all handles are made anew.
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
    std::set<int> m_moved;  // since the last save
    bool m_hasChanges = false;
};

}  // namespace gridlane
