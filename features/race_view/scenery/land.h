// The lie of the land around a road: hills, banks, mountains and waters.
#pragma once

#include <vector>

#include "features/race_view/scenery/course.h"

namespace gridlane {

/// Answers for any place, and is exactly as high as the road at its edges.
class Land {
public:
    struct Spot {
        glm::vec3 position;
        float gap;    // from the road's edge
        float rise;   // above the road around it
        float water;  // the height of the nearest water's surface, which sinks away beyond its banks

        float Depth() const { return water - position.y; }
    };

    /// The mountains are at least so high.
    Land(const Course& course, const TrackPlan& plan, float mountains);

    Spot At(glm::vec2 place) const;
    /// Those of the plan, and a river through each ford.
    const std::vector<TrackPlan::Basin>& Basins() const { return m_basins; }
    bool IsAtQuay(glm::vec2 place, float within) const;
    /// From a basin's own directions, in which it lies square around 0, to the map.
    static glm::vec2 FromBasin(const TrackPlan::Basin& basin, glm::vec2 place);

private:
    void AddRivers(const std::vector<int>& fords);
    float Relief(glm::vec2 place, float beyondVerge, float side) const;
    float Bank(glm::vec2 place, float beyondVerge, float side) const;
    void Flood(const TrackPlan::Basin& basin, Spot& spot) const;

    const Course& m_course;
    TrackPlan::LandPlan m_plan;
    std::vector<TrackPlan::Basin> m_basins;
};

}  // namespace gridlane
