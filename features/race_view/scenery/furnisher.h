// Finds a place for each prop of a plan. Landmarks, gantries and rails go exactly where the plan says. All other props
// keep off the road, out of deep water, and clear of what already stands there.
#pragma once

#include <map>
#include <optional>

#include "features/race_view/scenery/prop_builder.h"

namespace gridlane {

/// What is on one square of the map.
struct Plot {
    enum class Use : uint8_t { Free, Cleared, Paved, BuiltOn };  // groves need free land, plants only unpaved land
    Use use = Use::Free;
    float top = -std::numeric_limits<float>::max();  // the height of its highest point
};

class Furnisher {
public:
    Furnisher(const Course& course, const Ground& ground, const Season& season, const Supplies& supplies,
              PropBuilder& builder, Lamplight& lamplight);

    /// Places all props, and returns what stands where.
    MapGrid<Plot> Furnish(const TrackPlan& plan) &&;

private:
    /// A prop with the position, size and colour that it would have.
    struct Standing {
        const Prop* prop;
        glm::vec3 position;
        float heading;
        glm::vec3 scale;
        Color paint;

        glm::vec3 ToWorld(glm::vec3 own) const;
        /// Half the size of the area that the prop takes. For plants it is smaller, because other things may stand
        /// below their crowns.
        glm::vec2 HalfSize() const;
    };

    void AddRoadFurniture(const TrackPlan::RoadPlan& road);
    void AddSite(const TrackPlan::Site& site);
    void AddRow(const TrackPlan::Row& row);
    void AddGrove(const TrackPlan::Grove& grove);
    void AddToGrove(const TrackPlan::Grove& grove, glm::vec2 place, int pattern);

    void PutAcross(const Prop& prop, float along, Color paint, float height = 1);
    void PutBeside(const TrackPlan::Row& row, float along, float beside);
    void Bend(const Prop& prop, float along, float beside, Color paint);
    void Put(const Standing& standing);

    /// Picks a prop for a site, a row or a grove. None when the season has no mesh for the name that was picked.
    std::optional<Standing> Choose(const auto& choice, bool isFar = false);
    /// Throws an error when there is no mesh with that name.
    const Prop& PropNamed(const std::string& name);
    bool Suits(TrackPlan::Stretch stretch, float along, float beside) const;
    bool HasRoom(const Standing& standing, Plot::Use mostUsed, float leastGap);
    void ForPlotsUnder(const Standing& standing, float inset, const std::function<void(Plot&)>& visit);

    const Course& m_course;
    const Ground& m_ground;
    const Season& m_season;
    const Supplies& m_supplies;
    PropBuilder& m_builder;
    Lamplight& m_lamplight;
    MapGrid<Plot> m_plots;
    std::map<std::string, Prop> m_props;
    Chance m_chance{3};
    int m_groves = 0;
};

}  // namespace gridlane
