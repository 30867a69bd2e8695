// What a track looks like in any season: its road, the shape of the land, and what stands where.
#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/core/describe.h"
#include "engine/core/enum_type.h"
#include "engine/view/particle_emitter.h"

namespace gridlane {

/// An asset in data/assets/tracks. All values are in metres and degrees. "Along" is measured from the start line.
/// Positions in the world are x and z: the start is at the origin, and the road begins in the direction of z.
class TrackPlan : public Object {
    DESCRIBE(TrackPlan, Object, road, land, basins, sites, rows, groves)
public:
    static constexpr float kAllTheWay = 100000;

    /// A marking on the road.
    struct Line {
        std::vector<float> across{};  // metres to the right of the middle; there is one line for each
        float width = 0.15f;
        Color color{0.93f, 0.93f, 0.9f};
        float dash = 0;  // 0 for a continuous line
        float gap = 0;
        float from = -kAllTheWay;
        float to = kAllTheWay;
        MEMBERS(Line, across, width, color, dash, gap, from, to)
    };
    struct RoadPlan {
        float width = 9;
        float runUp = 120;   // metres of road before the start
        float runOut = 200;  // metres of road after the finish
        std::vector<Line> lines{};
        std::vector<Color> kerbs{};         // colours that alternate along the kerbs of bends
        std::vector<int> fords{};           // the indexes of the surfaces that are under water
        std::string start = "StartGantry";  // these three are props
        std::string finish = "FinishGantry";
        std::string bump = "SpeedBump";
        bool mirrors = false;  // whether it reflects even when it is dry
        MEMBERS(RoadPlan, width, runUp, runOut, lines, kerbs, fords, start, finish, bump, mirrors)
    };

    NAMED_ENUM_IN_CLASS(Cover, int, Grass, Forest, Sand, Gravel, Paving, Lake)
    struct LandPlan {
        Cover cover = Cover::Grass;
        float verge = 4;   // the width of land beside the road that is as high as the road
        float detail = 6;  // the distance between the points of the ground, near the road
        float hills = 8;   // the height of the hills
        float hillSize = 160;
        glm::vec2 banks{0};  // how much the land rises on the left and on the right of the road
        float bankWidth = 40;
        int terraces = 0;  // the number of steps in which the banks rise
        float mountains = 160;
        MEMBERS(LandPlan, cover, verge, detail, hills, hillSize, banks, bankWidth, terraces, mountains)
    };

    /// Water, such as a sea, a dock or a river. It has the shape of a rectangle.
    struct Basin {
        glm::vec2 at{0};
        glm::vec2 size{0};
        float turn = 0;
        float level = -2;
        float depth = 4;
        float shore = 0;    // the width over which the land slopes down to it; 0 makes a quay
        float winding = 0;  // how far its banks deviate from a straight line
        MEMBERS(Basin, at, size, turn, level, depth, shore, winding)
    };

    // Each of the next three has a list of props. These are names of meshes, or names such as "Tree" for which the
    // season has meshes. Whenever a prop is placed, one of these, one of the paints and a size are picked at random.

    /// A landmark at a position in the world, or several in a line.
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
    /// Props along the road, facing it. A prop is left out when there is no room for it.
    struct Row {
        std::vector<std::string> props{};
        std::vector<Color> paints{};
        Span size{1, 1};
        std::vector<float> beside{};  // metres from the road's edge, negative on the left; 0 means across the road
        float from = -kAllTheWay;
        float to = kAllTheWay;
        float every = 0;  // 0 means only one, at `from`
        Stretch on = Stretch::Everywhere;
        bool bent = false;  // every vertex follows road and ground, as for rails, walls and pavements
        float turn = 0;
        float scatter = 0;  // how far each may be moved outwards or along; they are also turned at random
        float chance = 1;
        MEMBERS(Row, props, paints, size, beside, from, to, every, on, bent, turn, scatter, chance)
    };
    /// Props scattered over the land wherever there is room. Far from the road there are fewer, but larger ones.
    struct Grove {
        std::vector<std::string> props{};
        std::vector<Color> paints{};
        Span size{1, 1};
        float spacing = 12;
        float near = 6;  // metres from the road's edge
        float far = 400;
        float cover = 0.5f;    // the share of the land that is covered, in patches
        bool squared = false;  // turned only by right angles, like houses
        MEMBERS(Grove, props, paints, size, spacing, near, far, cover, squared)
    };

    RoadPlan road;
    LandPlan land;
    std::vector<Basin> basins;
    // Props are placed in this order, so the first ones have the most room.
    std::vector<Site> sites;
    std::vector<Row> rows;
    std::vector<Grove> groves;
};

}  // namespace gridlane
