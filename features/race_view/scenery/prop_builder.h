// Adds a prop to the world. It is coloured for the season, and brings its light, its shade and its people.
#pragma once

#include <functional>
#include <map>

#include "engine/view/static_batch.h"
#include "features/race_view/crowds/crowd_generator.h"
#include "features/race_view/scenery/chance.h"
#include "features/race_view/scenery/ground.h"
#include "features/race_view/scenery/lamplight.h"
#include "features/race_view/scenery/prop.h"
#include "features/race_view/scenery/supplies.h"

namespace gridlane {

class PropBuilder {
public:
    /// Where the points of a prop are placed in the world, and how its normals are turned.
    struct Placing {
        std::function<glm::vec3(glm::vec3)> place;
        float heading;  // degrees
        Color paint;
        bool isFar;  // far from the road; has no shadow, and goes into the batch for distant things
    };

    PropBuilder(const Season& season, const Supplies& supplies, const Ground& ground, Lamplight& lamplight,
                StaticBatch& near, StaticBatch& far);

    void Add(const Prop& prop, const Placing& placing);
    /// Creates the glows and crowds, which aren't part of a batch. This takes several frames of the main thread.
    Routine Finish(Ref<SceneObject> parent);

private:
    /// The random choices for one prop.
    struct Dress {
        Color leaves;
        float shade;
        Color paint;
        float windows;
    };
    Color ColorOf(const MeshVertex& vertex, const Prop& prop, const Dress& dress) const;
    void AddMarker(const Prop::Marker& marker, const Placing& placing);
    void AddPeople(const std::array<glm::vec3, 3>& area, bool onTheGround, float heading);

    const Season& m_season;
    const Supplies& m_supplies;
    const Ground& m_ground;
    Lamplight& m_lamplight;
    StaticBatch& m_near;
    StaticBatch& m_far;
    Chance m_chance{2};
    std::vector<MeshVertex> m_vertices;
    std::vector<std::pair<glm::vec3, float>> m_glows;
    std::map<std::pair<int, int>, CrowdGenerator::CrowdMesh> m_crowds;  // by the square of the map in which they stand
};

}  // namespace gridlane
