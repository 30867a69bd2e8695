// Puts a prop into the world, dressed for the season, with the light, the gloom and the people that it brings.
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
    /// Where the points of a prop go, and how its normals turn.
    struct Placing {
        std::function<glm::vec3(glm::vec3)> place;
        float heading;  // degrees
        Color paint;
        bool isFar;  // from the road: it throws no shadow, and goes into the batch for far things
    };

    PropBuilder(const Season& season, const Supplies& supplies, const Ground& ground, Lamplight& lamplight,
                StaticBatch& near, StaticBatch& far);

    void Add(const Prop& prop, const Placing& placing);
    /// Makes the objects for what isn't part of a batch, glows and crowds, over some frames of the main thread.
    Routine Finish(Ref<SceneObject> parent);

private:
    /// What chance has decided for one prop.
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
    std::map<std::pair<int, int>, CrowdGenerator::CrowdMesh> m_crowds;  // by their square of the map
};

}  // namespace gridlane
