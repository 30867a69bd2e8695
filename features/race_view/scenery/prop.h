// A thing that stands beside the road: a tree, a house, a crane, a stand.
#pragma once

#include <array>
#include <vector>

#include "engine/view/mesh.h"

namespace gridlane {

/// A mesh from data/meshes/props, divided into its parts. It stands at the origin, its front faces -x, and its length
/// is along z. Each vertex has two marks in its uv2; the first says to which part it belongs.
struct Prop {
    static constexpr float kFlat = 0.3f;  // anything lower counts as pavement

    enum class Part {
        Plain,
        // The season or the plan gives these parts their colour. The mesh's own colour only shades it.
        Leaves,
        Needles,
        Rock,
        Grass,
        Paint,
        Window,  // may be lit at night, together with all windows that have the same second mark
        Lamp,    // lit at night
        Signal,  // always lit
        // These parts aren't drawn. For Pool and Glow, the second mark is the size.
        Pool,      // the ground here is lit at night
        Glow,      // a lamp has a glow here at night
        Standing,  // people stand here; if the second mark is 1, at the height of the ground
    };
    static Part PartOf(const MeshVertex& vertex) { return static_cast<Part>(vertex.uv2.x); }

    /// A triangle that isn't drawn, but marks a place.
    struct Marker {
        Part part;
        float size;
        std::array<glm::vec3, 3> corners;
    };

    explicit Prop(const Mesh& mesh);

    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> triangles;
    std::vector<Marker> markers;
    Bounds bounds;  // of what is drawn, and of the places where people stand
    bool isPlant = false;
};

}  // namespace gridlane
