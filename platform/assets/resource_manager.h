// Finds the game's own resources by name. A feature that is on may replace a resource by its own version.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

/// Paths are asset names (engine/assets/assets.h); one that doesn't exist gives null, which is no error. Resources
/// loaded with `cache` stay in memory until ClearCache, and so does the knowledge that one doesn't exist.
class ResourceManager {
public:
    template <class T>
    static std::shared_ptr<T> LoadResource(const std::string& path, bool cache) {
        return std::dynamic_pointer_cast<T>(LoadAny(typeid(T), path, cache));
    }
    /// Loads a resource; the caller must start the routine. A resource in the cache is handed over in its first step.
    /// For an empty path `onComplete` isn't called.
    template <class T>
    static Routine LoadResourceAsync(const std::string& path, bool cache,
                                     std::function<void(const std::shared_ptr<T>&)> onComplete) {
        return LoadAnyAsync(typeid(T), path, cache, Untyped(std::move(onComplete)));
    }
    /// Loads a resource without the cache. The answer comes in a later frame. For an empty path the load is null, and
    /// there is no answer.
    template <class T>
    static std::shared_ptr<AssetLoad> LoadResourceAsyncCallback(
        const std::string& path, std::function<void(const std::shared_ptr<T>&)> onComplete) {
        return LoadAnyAsyncCallback(typeid(T), path, Untyped(std::move(onComplete)));
    }

    /// For downloaded content: a resource that is in the cache under the path itself comes before a feature's own
    /// version.
    template <class T>
    static std::shared_ptr<T> LoadResourceDLC(const std::string& path, bool cache) {
        std::shared_ptr<Object> cached = FindCached({typeid(T), path});
        return cached ? std::dynamic_pointer_cast<T>(cached) : LoadResource<T>(path, cache);
    }
    template <class T>
    static Routine LoadResourceDLCAsync(std::string path, bool cache,
                                        std::function<void(const std::shared_ptr<T>&)> onComplete) {
        if (std::shared_ptr<Object> cached = FindCached({typeid(T), path}); cached || path.empty()) {
            onComplete(std::dynamic_pointer_cast<T>(cached));
        } else {
            AWAIT(LoadResourceAsync<T>(path, cache, onComplete));
        }
    }

    static void ClearCache(bool unloadUnreferencedAssets);

    /// Makes a new object with that component.
    template <class T>
    static T& Create(const std::string& name) {
        return SceneObject::Create(name).AddComponent<T>();
    }
    /// Copies the component's object; an empty name keeps the old one. Empty when there is nothing to copy.
    template <class T>
    static Ref<T> Create(const Ref<T>& source, const std::string& name) {
        Ref<SceneObject> copy = CloneOwner(source.Get(), name);
        return copy ? copy->template Find<T>() : nullptr;
    }

    using OnLoaded = std::function<void(const std::shared_ptr<Object>&)>;
    static std::shared_ptr<Object> LoadAny(std::type_index type, const std::string& path, bool cache);
    static Routine LoadAnyAsync(std::type_index type, std::string path, bool cache, OnLoaded onComplete);
    static std::shared_ptr<AssetLoad> LoadAnyAsyncCallback(std::type_index type, const std::string& path,
                                                           OnLoaded onComplete);

private:
    template <class T>
    static OnLoaded Untyped(std::function<void(const std::shared_ptr<T>&)> onComplete) {
        if (!onComplete) {
            return nullptr;
        }
        return [onComplete = std::move(onComplete)](const std::shared_ptr<Object>& resource) {
            onComplete(std::dynamic_pointer_cast<T>(resource));
        };
    }
    static Ref<SceneObject> CloneOwner(const Component* source, const std::string& name);

    /// The type belongs to the key, because a picture and a template may have the same name.
    using Key = std::pair<std::type_index, std::string>;
    static std::map<Key, std::shared_ptr<Object>>& CachedItems();
    static std::shared_ptr<Object> FindCached(const Key& key);
    static Key KeyOf(std::type_index type, const std::string& path);
};

}  // namespace gridlane
