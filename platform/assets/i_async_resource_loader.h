// Loads the game's own resources one after the other, without holding up a frame.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

/// One load, as the caller sees it.
class IResourceHandle {
public:
    virtual ~IResourceHandle() = default;
    virtual std::string ResourceName() const = 0;
    virtual std::shared_ptr<Object> ResourceRef() const = 0;
    virtual bool IsResourceLoaded() const = 0;
};

/// loader->LoadResource("ShopEntry", false, [...](const std::shared_ptr<ObjectTemplate>& entry) { ... });
/// loader->LoadResource<Texture>(...);
class IAsyncResourceLoader : public IInjectable {
public:
    /// Loads a resource. The answer comes in a later frame; it is null when there is no such resource. An empty path
    /// gives a null handle and no answer.
    template <class T = ObjectTemplate>
    std::shared_ptr<IResourceHandle> LoadResource(
        const std::string& path, bool cache,
        std::type_identity_t<std::function<void(const std::shared_ptr<T>&)>> onComplete, bool isHighPriority = false) {
        auto typed = [onComplete = std::move(onComplete)](const std::shared_ptr<Object>& resource) {
            onComplete(std::dynamic_pointer_cast<T>(resource));
        };
        return LoadAnyResource(typeid(T), path, cache, std::move(typed), isHighPriority);
    }

    using OnLoaded = std::function<void(const std::shared_ptr<Object>&)>;
    virtual std::shared_ptr<IResourceHandle> LoadAnyResource(std::type_index type, const std::string& path, bool cache,
                                                             OnLoaded onComplete, bool isHighPriority) = 0;
};

}  // namespace gridlane
