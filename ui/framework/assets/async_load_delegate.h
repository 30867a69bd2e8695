// The queue of everything that is loaded while the game runs.
#pragma once

#include <deque>
#include <vector>

#include "engine/scene/component.h"
#include "ui/framework/i_async_resource_loader.h"

namespace gridlane {

/// Starts one load a frame at most, those of high priority first. Who asks for something that is already waiting or
/// being loaded joins that load, whatever priority it asks for. Lives on the game's root object.
class AsyncLoadDelegate : public Component, public IAsyncResourceLoader {
    DESCRIBE(AsyncLoadDelegate, Component)
public:
    std::shared_ptr<IResourceHandle> LoadAnyResource(std::type_index type, const std::string& path, bool cache,
                                                     OnLoaded onComplete, bool isHighPriority) override;

protected:
    void OnFrame() override;

private:
    class ResourceRequest;
    using Queue = std::deque<std::shared_ptr<ResourceRequest>>;

    std::shared_ptr<ResourceRequest> FindPending(std::type_index type, const std::string& path) const;
    bool StartFirst(Queue& queue);

    Queue m_requestsWaitingHighPriority;
    Queue m_requestsWaitingLowPriority;
    Queue m_requestsLoading;
};

}  // namespace gridlane
