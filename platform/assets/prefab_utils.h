// Object templates by name.
#pragma once

#include <memory>
#include <string>

#include "engine/assets/object_template.h"

namespace gridlane {

class PrefabUtils {
public:
    /// The template of that name; null for an empty or unknown one.
    static std::shared_ptr<ObjectTemplate> LoadPrefab(const std::string& name);
    /// Makes an instance at the parent's place. When there is no such template it is empty, and an error is logged.
    static Ref<SceneObject> InstantiatePrefab(const std::string& name, SceneObject* parent);
};

}  // namespace gridlane
