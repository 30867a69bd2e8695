/*
 * Fills a list with switched-off instances of one template, and destroys such a list again.
 * Nothing about the pool is remembered here: the caller keeps the list, and hands it to
 * DestroyPool at the end.
 */
#include "platform/assets/pool_utils.h"

#include "engine/core/log.h"
#include "platform/assets/prefab_utils.h"

namespace gridlane {

std::vector<Ref<SceneObject>> PoolUtils::CreatePool(const std::string& prefabName, int poolSize, SceneObject* parent) {
    if (prefabName.empty()) {
        Log::Error("PoolUtils::CreatePool - Null prefab name supplied.");
        return {};
    }
    if (poolSize < 1) {
        Log::Error("PoolUtils::CreatePool - Zero pool size supplied.");
        return {};
    }
    std::shared_ptr<ObjectTemplate> prefab = PrefabUtils::LoadPrefab(prefabName);
    if (!prefab) {
        Log::Error("PoolUtils::CreatePool - Could not load prefab resource " + prefabName);
        return {};
    }
    std::vector<Ref<SceneObject>> pool;
    for (int i = 0; i < poolSize; ++i) {
        SceneObject& object = prefab->Instantiate(parent);
        object.SetName(object.Name() + std::to_string(i));
        object.SetActive(false);
        pool.push_back(object);
    }
    return pool;
}

void PoolUtils::DestroyPool(const std::vector<Ref<SceneObject>>& pool) {
    for (const Ref<SceneObject>& object : pool) {
        // An instance that was destroyed elsewhere in the meantime leaves an empty reference,
        // which is skipped.
        if (object) {
            object->Destroy();
        }
    }
}

}  // namespace gridlane
