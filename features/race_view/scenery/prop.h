// A thing that stands beside the road: a tree, a house, a crane, a stand.
#pragma once

#include <array>
#include <vector>

#include "engine/view/mesh.h"

namespace gridlane {

/// A mesh of data/meshes/props, taken apart. It stands at its origin, with its front towards -x and its length along z.
/// The first of a part's marks says what the part is.
struct Prop {
    static constexpr float kFlat = 0.3f;  // what is lower is a paving

    enum class Part {
        Plain,
        // These take their colour from the season, or from the plan. The part's own colour shades it.
        Leaves,
        Needles,
        Rock,
        Grass,
        Paint,
        Window,  // may shine at night; those with the same second mark do so together
        Lamp,    // shines at night
        Signal,  // always shines
        // These aren't drawn. The second mark is the size of a pool or a glow.
        Pool,      // the ground here is lit at night
        Glow,      // a lamp glares here at night
        Standing,  // people stand here; on the ground when the second mark is 1
    };
    static Part PartOf(const MeshVertex& vertex) { return static_cast<Part>(vertex.uv2.x); }

    /// A triangle that isn't drawn.
    struct Marker {
        Part part;
        float size;
        std::array<glm::vec3, 3> corners;
    };

    explicit Prop(const Mesh& mesh);

    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> triangles;
    std::vector<Marker> markers;
    Bounds bounds;  // of what is drawn and where people stand
    bool isPlant = false;
};

}  // namespace gridlane
