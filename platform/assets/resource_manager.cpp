/*
 * Loads resources by type and path, with one cache shared by the whole program. KeyOf first lets
 * FeatureSetManager translate the path, and the result serves both as the cache key and as the
 * name given to Assets. LoadAny and LoadAnyAsync look in the cache before loading, whereas
 * LoadAnyAsyncCallback passes it by. The templates in the header wrap these untyped functions and
 * cast the result.
 */
#include "platform/assets/resource_manager.h"

#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

std::map<ResourceManager::Key, std::shared_ptr<Object>>& ResourceManager::CachedItems() {
    static std::map<Key, std::shared_ptr<Object>> items;
    return items;
}

// Null means either no entry or an entry for a resource that doesn't exist. LoadAny has to tell
// the two apart, so it searches the map itself.
std::shared_ptr<Object> ResourceManager::FindCached(const Key& key) {
    auto cached = CachedItems().find(key);
    return cached == CachedItems().end() ? nullptr : cached->second;
}

ResourceManager::Key ResourceManager::KeyOf(std::type_index type, const std::string& path) {
    return {type, FeatureSetManager::GetAssetPath(path)};
}

std::shared_ptr<Object> ResourceManager::LoadAny(std::type_index type, const std::string& path, bool cache) {
    if (path.empty()) {
        return nullptr;
    }
    Key key = KeyOf(type, path);
    auto cached = CachedItems().find(key);
    if (cached != CachedItems().end()) {
        return cached->second;
    }
    std::shared_ptr<Object> resource = Assets::GetAny(type, key.second);
    if (cache) {
        CachedItems().emplace(std::move(key), resource);
    }
    return resource;
}

// The path is taken by value because the routine goes on in later frames, when the caller's string
// may be gone.
Routine ResourceManager::LoadAnyAsync(std::type_index type, std::string path, bool cache, OnLoaded onComplete) {
    if (path.empty()) {
        co_return;
    }
    Key key = KeyOf(type, path);
    std::shared_ptr<Object> resource;
    auto cached = CachedItems().find(key);
    if (cached != CachedItems().end()) {
        resource = cached->second;
    } else {
        std::shared_ptr<AssetLoad> load = Assets::LoadAny(type, key.second);
        AWAIT(NextFrame);
        AWAIT(Until([load] { return load->IsDone(); }));
        resource = load->Result<Object>();
        if (cache) {
            // If another load has stored the same key during the wait, emplace keeps that entry,
            // and this caller still gets its own result.
            CachedItems().emplace(key, resource);
        }
    }
    if (onComplete) {
        onComplete(resource);
    }
}

std::shared_ptr<AssetLoad> ResourceManager::LoadAnyAsyncCallback(std::type_index type, const std::string& path,
                                                                 OnLoaded onComplete) {
    if (path.empty()) {
        return nullptr;
    }
    std::shared_ptr<AssetLoad> load = Assets::LoadAny(type, KeyOf(type, path).second);
    if (onComplete) {
        load->WhenDone([load, onComplete = std::move(onComplete)] { onComplete(load->Result<Object>()); });
    }
    return load;
}

void ResourceManager::ClearCache(bool unloadUnreferencedAssets) {
    // The cache must let go of its resources first, or they would still be referenced when the
    // unused ones are released.
    CachedItems().clear();
    if (unloadUnreferencedAssets) {
        Assets::ReleaseUnused();
    }
}

Ref<SceneObject> ResourceManager::CloneOwner(const Component* source, const std::string& name) {
    if (!source) {
        Log::Error("Cannot create a clone of an instance if the original is null!");
        return nullptr;
    }
    SceneObject& clone = source->Owner().Clone();
    if (!name.empty()) {
        clone.SetName(name);
    }
    return clone;
}

}  // namespace gridlane
