// What a track looks like, whatever the season: its road, the lie of the land, and what stands where.
#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/core/enum_type.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

/// An asset of data/assets/tracks. All is in metres and degrees. "Along" counts from the start line; places in the
/// world are x and z, where the start lies at the origin and the road sets out along z.
class TrackPlan : public Object {
    DESCRIBE(TrackPlan, Object, road, land, basins, sites, rows, groves)
public:
    static constexpr float kAllTheWay = 100000;

    /// Paint on the road.
    struct Line {
        std::vector<float> across{};  // from the middle of the road, to the right: one line for each
        float width = 0.15f;
        Color color{0.93f, 0.93f, 0.9f};
        float dash = 0;  // 0: unbroken
        float gap = 0;
        float from = -kAllTheWay;
        float to = kAllTheWay;
        MEMBERS(Line, across, width, color, dash, gap, from, to)
    };
    struct RoadPlan {
        float width = 9;
        float runUp = 120;   // before the start
        float runOut = 200;  // past the finish
        std::vector<Line> lines{};
        std::vector<Color> kerbs{};         // the colours that take turns in bends
        std::vector<int> fords{};           // the surfaces that lie under water
        std::string start = "StartGantry";  // props
        std::string finish = "FinishGantry";
        std::string bump = "SpeedBump";
        bool mirrors = false;  // also when it is dry
        MEMBERS(RoadPlan, width, runUp, runOut, lines, kerbs, fords, start, finish, bump, mirrors)
    };

    NAMED_ENUM_IN_CLASS(Cover, int, Grass, Forest, Sand, Gravel, Paving, Lake)
    struct LandPlan {
        Cover cover = Cover::Grass;
        float verge = 4;   // beside the road the land is as high as the road, for so far
        float detail = 6;  // between the points of the ground, near the road
        float hills = 8;   // their height
        float hillSize = 160;
        glm::vec2 banks{0};  // by how much the land rises to the left and to the right of the road
        float bankWidth = 40;
        int terraces = 0;  // the banks rise in so many steps
        float mountains = 160;
        MEMBERS(LandPlan, cover, verge, detail, hills, hillSize, banks, bankWidth, terraces, mountains)
    };

    /// A sea, a dock or a river: a rectangle of water.
    struct Basin {
        glm::vec2 at{0};
        glm::vec2 size{0};
        float turn = 0;
        float level = -2;
        float depth = 4;
        float shore = 0;    // over which the land sinks to it; 0 makes a quay
        float winding = 0;  // by how much its banks leave their straight line
        MEMBERS(Basin, at, size, turn, level, depth, shore, winding)
    };

    // Each of the next three has props: meshes, or names that the season has meshes for, such as "Tree". For each one
    // that it puts up, chance picks one of those, one of the paints, and a size.

    /// A landmark at a place in the world, or a line of them.
    struct Site {
        std::vector<std::string> props{};
        std::vector<Color> paints{};
        Span size{1, 1};
        glm::vec2 at{0};
        float turn = 0;
        int count = 1;
        glm::vec2 step{0};
        MEMBERS(Site, props, paints, size, at, turn, count, step)
    };
    NAMED_ENUM_IN_CLASS(Stretch, int, Everywhere, Straights, OutsideOfBends)
    /// Props along the road, which face it. Where there is no room for one, it is left out.
    struct Row {
        std::vector<std::string> props{};
        std::vector<Color> paints{};
        Span size{1, 1};
        std::vector<float> beside{};  // from the road's edge; to the left below 0. 0 itself spans the road
        float from = -kAllTheWay;
        float to = kAllTheWay;
        float every = 0;  // 0: only one, at `from`
        Stretch on = Stretch::Everywhere;
        bool bent = false;  // follows the road and the ground with every vertex: rails, walls, pavements
        float turn = 0;
        float scatter = 0;  // by how much each may be farther away or along, turned any way
        float chance = 1;
        MEMBERS(Row, props, paints, size, beside, from, to, every, on, bent, turn, scatter, chance)
    };
    /// Props strewn over the land, wherever nothing stands yet. Far from the road they are fewer and larger.
    struct Grove {
        std::vector<std::string> props{};
        std::vector<Color> paints{};
        Span size{1, 1};
        float spacing = 12;
        float near = 6;  // from the road's edge
        float far = 400;
        float cover = 0.5f;    // the share of the land that they take, in patches
        bool squared = false;  // turned by right angles only, as houses are
        MEMBERS(Grove, props, paints, size, spacing, near, far, cover, squared)
    };

    RoadPlan road;
    LandPlan land;
    std::vector<Basin> basins;
    // Who comes first has the room.
    std::vector<Site> sites;
    std::vector<Row> rows;
    std::vector<Grove> groves;
};

}  // namespace gridlane
