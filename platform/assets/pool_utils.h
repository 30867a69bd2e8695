// A fixed number of instances of one template.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace gridlane {

class PoolUtils {
public:
    /// Switched off, below the parent, and named after the template: Card0, Card1... Empty, with an error in the log,
    /// when there is no such template.
    static std::vector<Ref<SceneObject>> CreatePool(const std::string& prefabName, int poolSize, SceneObject* parent);
    static void DestroyPool(const std::vector<Ref<SceneObject>>& pool);
};

}  // namespace gridlane
