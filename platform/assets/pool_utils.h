// A fixed number of instances of one template.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace gridlane {

class PoolUtils {
public:
    /// Makes the instances below the parent. They are switched off, and named after the template: Card0, Card1... When
    /// there is no such template the list is empty, and an error is logged.
    static std::vector<Ref<SceneObject>> CreatePool(const std::string& prefabName, int poolSize, SceneObject* parent);
    static void DestroyPool(const std::vector<Ref<SceneObject>>& pool);
};

}  // namespace gridlane
