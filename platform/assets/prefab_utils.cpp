/*
 * Gets object templates by name from ResourceManager, and places their instances at the origin of
 * the parent.
 */
#include "platform/assets/prefab_utils.h"

#include "engine/core/log.h"
#include "engine/scene/transform.h"
#include "platform/assets/resource_manager.h"

namespace gridlane {

std::shared_ptr<ObjectTemplate> PrefabUtils::LoadPrefab(const std::string& name) {
    return ResourceManager::LoadResource<ObjectTemplate>(name, false);
}

Ref<SceneObject> PrefabUtils::InstantiatePrefab(const std::string& name, SceneObject* parent) {
    if (name.empty()) {
        // An empty name is not logged, unlike an unknown one.
        return nullptr;
    }
    std::shared_ptr<ObjectTemplate> prefab = LoadPrefab(name);
    if (!prefab) {
        Log::Error("PrefabUtils::InstantiatePrefab - Could not load prefab resource " + name);
        return nullptr;
    }
    SceneObject& object = prefab->Instantiate(parent);
    // Replaces the position and rotation that the instance brings from its template; the scale
    // stays.
    object.GetTransform().SetLocalPosition(glm::vec3(0));
    object.GetTransform().SetLocalRotation(RotationFromAngles(glm::vec3(0)));
    return object;
}

}  // namespace gridlane
