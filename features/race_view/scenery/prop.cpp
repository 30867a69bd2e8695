/*
 * Divides a mesh by the part marked in each vertex's uv2.x: what comes before Pool in Prop::Part
 * is kept for drawing, so the order of that enum matters, and triangles of the other parts become
 * markers.
 */
#include "features/race_view/scenery/prop.h"

namespace gridlane {

Prop::Prop(const Mesh& mesh) {
    const std::vector<MeshVertex>& all = mesh.Vertices();
    std::vector<uint32_t> newIndex;
    for (const MeshVertex& vertex : all) {
        Part part = PartOf(vertex);
        // Undrawn vertices get an entry too, so that the mesh's old indices still fit. The parts
        // Plain, Pool, Leaves give 0, 1, 1.
        newIndex.push_back(static_cast<uint32_t>(vertices.size()));
        if (part < Part::Pool) {
            vertices.push_back(vertex);
        }
        if (part < Part::Pool || part == Part::Standing) {
            bounds.Include(vertex.position);
        }
        isPlant |= part == Part::Leaves || part == Part::Needles || part == Part::Grass;
    }
    for (size_t i = 0; i < mesh.Triangles().size(); i += 3) {
        const uint32_t* corners = &mesh.Triangles()[i];
        const MeshVertex& first = all[corners[0]];
        // The first corner decides for the whole triangle, so its corners must not mix drawn and
        // undrawn parts.
        if (PartOf(first) < Part::Pool) {
            triangles.insert(triangles.end(), {newIndex[corners[0]], newIndex[corners[1]], newIndex[corners[2]]});
        } else {
            markers.push_back(
                {PartOf(first), first.uv2.y, {first.position, all[corners[1]].position, all[corners[2]].position}});
        }
    }
}

}  // namespace gridlane
