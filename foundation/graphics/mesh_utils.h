// Simple shapes, and the middle of a model.
#pragma once

#include <memory>

#include "engine/view/mesh.h"

namespace gridlane {

class MeshUtils {
public:
    /// 24 steps around and 16 rings between its poles.
    static std::shared_ptr<Mesh> GetSphere(float radius);
    /// Eight corners around the origin, without normals of its own.
    static std::shared_ptr<Mesh> GetCube(float xSize, float ySize, float zSize);
};

class ModelUtils {
public:
    /// Of the box around all that the model and its active parts draw, in the world; the origin when they draw nothing.
    static glm::vec3 CalculateCenter(const SceneObject& model);
};

}  // namespace gridlane
