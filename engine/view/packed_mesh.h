// Meshes of thousands of points, made by a script: data/meshes/cars/Pellworth_Dabchick_1961.mesh. They take a tenth of
// the room that they would take as text. tools/cars/mesh_file.py writes them.
#pragma once

#include "engine/view/mesh.h"

namespace engine {

struct MeshShape {
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> triangles;
};

/// Throws if the file is damaged. May be called on any thread.
MeshShape ReadPackedMesh(const std::string& file);

}  // namespace engine
