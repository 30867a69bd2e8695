// Simple shapes, and the middle of a model.
#pragma once

#include <memory>

#include "engine/view/mesh.h"

namespace gridlane {

class MeshUtils {
public:
    /// A sphere with 24 steps around and 16 rings between its poles.
    static std::shared_ptr<Mesh> GetSphere(float radius);
    /// A box around the origin. Its faces share their eight corners, which have no normals.
    static std::shared_ptr<Mesh> GetCube(float xSize, float ySize, float zSize);
};

class ModelUtils {
public:
    /// The centre of the box around everything that the model and its active parts draw, in world space; the origin
    /// when they draw nothing.
    static glm::vec3 CalculateCenter(const SceneObject& model);
};

}  // namespace gridlane
