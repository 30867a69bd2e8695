// The shape of the land around a road: hills, banks, mountains and waters.
#pragma once

#include <vector>

#include "features/race_view/scenery/course.h"

namespace gridlane {

/// It gives the height of any place. At the edges of the road, this is exactly the height of the road.
class Land {
public:
    static constexpr float kFordDepth = 0.3f;  // metres of water over the lowest place of the road

    struct Spot {
        glm::vec3 position;
        float gap;    // distance from the road's edge
        float rise;   // height above the road around it
        float water;  // height of the nearest water; drops with the distance from it

        float Depth() const { return water - position.y; }
    };

    /// `mountains` is the minimum height of the mountains.
    Land(const Course& course, const TrackPlan& plan, float mountains);

    Spot At(glm::vec2 place) const;
    /// The basins of the plan, and a river for each ford.
    const std::vector<TrackPlan::Basin>& Basins() const { return m_basins; }
    bool IsAtQuay(glm::vec2 place, float within) const;
    /// Converts a position relative to a basin to one on the map. The basin's centre is at 0, and its sides are
    /// parallel to the axes.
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
