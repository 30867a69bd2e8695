// Colours the ground, and divides it into soil, rock and water.
#pragma once

#include "engine/view/static_batch.h"
#include "features/race_view/scenery/ground.h"
#include "features/race_view/scenery/supplies.h"

namespace gridlane {

/// Gentle slopes are smooth and have a fine texture. On steep slopes there is rock, where each triangle is a flat face.
class GroundPainter {
public:
    GroundPainter(const Ground& ground, const TrackPlan::LandPlan& plan, const Season& season)
        : m_ground(ground), m_plan(plan), m_season(season) {}

    /// The colour of the ground at the edge of the road. The edges of an unpaved road blend into it.
    Color VergeColor() const;
    /// Ground far from the road goes into the batch `far`, which should have larger cells.
    void Paint(const Supplies& supplies, StaticBatch& near, StaticBatch& far) const;

private:
    using Triangle = std::array<uint32_t, 3>;
    struct Net {
        std::vector<MeshVertex> vertices;
        std::vector<uint32_t> nearTriangles;
        std::vector<uint32_t> farTriangles;
    };

    std::vector<MeshVertex> SoilVertices() const;
    std::vector<MeshVertex> WaterVertices() const;
    float RockShare(const Land::Spot& spot, float evenness) const;
    std::optional<Triangle> AddRockFace(size_t triangle, const Net& soil, Net& rock) const;
    Color CoverAt(const Land::Spot& spot) const;
    Color SoilAt(const Land::Spot& spot) const;
    Color RockAt(const Land::Spot& spot) const;

    const Ground& m_ground;
    const TrackPlan::LandPlan& m_plan;
    const Season& m_season;
};

}  // namespace gridlane
