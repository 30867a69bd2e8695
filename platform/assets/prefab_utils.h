// Object templates by name.
#pragma once

#include <memory>
#include <string>

#include "engine/assets/object_template.h"

namespace gridlane {

class PrefabUtils {
public:
    /// None for an empty or unknown name.
    static std::shared_ptr<ObjectTemplate> LoadPrefab(const std::string& name);
    /// At the parent's own place. None, and an error in the log, when there is no such template.
    static Ref<SceneObject> InstantiatePrefab(const std::string& name, SceneObject* parent);
};

}  // namespace gridlane
