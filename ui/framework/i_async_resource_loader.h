// Loads what the game brings with it, one after the other, without holding up a frame.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace gridlane {

/// One load, for whoever asked for it.
class IResourceHandle {
public:
    virtual ~IResourceHandle() = default;
    virtual std::string ResourceName() const = 0;
    virtual std::shared_ptr<Object> ResourceRef() const = 0;
    virtual bool IsResourceLoaded() const = 0;
};

class IAsyncResourceLoader : public IInjectable {
public:
    /// The answer comes in a later frame; it is null when there is no such resource. An empty path gives no handle and
    /// never answers.
    virtual std::shared_ptr<IResourceHandle> LoadResource(const std::string& path, bool cache,
                                                          std::function<void(std::shared_ptr<Object>)> onComplete,
                                                          bool isHighPriority = false) = 0;
};

}  // namespace gridlane
