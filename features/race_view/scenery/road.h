// The road of a track: its surface, and the markings on it.
#pragma once

#include <memory>
#include <optional>

#include "features/race_view/scenery/course.h"
#include "features/race_view/tracks/track_data.h"

namespace gridlane {

/// In a track's template it comes after the TrackData. When it is created, it builds the road along the track's curve,
/// and tells the TrackData what it has built. Its pieces are tagged, so that the loader can give each surface of a race
/// its material: "TrackSurface0" and so on. Markings that exist only on tarmac have the tag "TrackRoadMarks".
class Road : public Component {
    DESCRIBE(Road, Component, m_plan, m_surfaceMaterial, m_markingsMaterial, m_startLineMaterial)
public:
    static constexpr float kStartLine = 2.8f;  // at the start, the middle of the cars is at 0

    std::shared_ptr<TrackPlan> m_plan;
    std::shared_ptr<Material> m_surfaceMaterial;
    std::shared_ptr<Material> m_markingsMaterial;
    std::shared_ptr<Material> m_startLineMaterial;

    const Course& GetCourse() const { return m_course.value(); }
    const std::vector<Ref<MeshRenderer>>& Pieces() const { return m_pieces; }

protected:
    void OnCreated() override;

private:
    class Strips;

    void BuildSurface(TrackData& track);
    void BuildMarkings(TrackData& track);
    void BuildStartAndFinish(TrackData& track);
    MeshRenderer& AddPiece(const std::string& tag, Strips strips, const std::shared_ptr<Material>& material);

    std::optional<Course> m_course;
    std::vector<Ref<MeshRenderer>> m_pieces;
};

}  // namespace gridlane
