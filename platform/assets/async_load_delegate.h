// The queue of everything that is loaded while the game runs.
#pragma once

#include <deque>
#include <vector>

#include "engine/scene/component.h"
#include "platform/assets/i_async_resource_loader.h"

namespace gridlane {

struct HttpResponse;

/// Starts one load a frame at most, those of high priority first. A request for something that is already waiting or
/// being loaded joins that load, whatever its priority. Lives on the game's root object.
class AsyncLoadDelegate : public Component, public IAsyncResourceLoader {
    DESCRIBE(AsyncLoadDelegate, Component)
public:
    std::shared_ptr<IResourceHandle> LoadAnyResource(std::type_index type, const std::string& path, bool cache,
                                                     OnLoaded onComplete, bool isHighPriority) override;
    /// Loads from a web address. `onComplete` gets null when that fails.
    using OnFetched = std::function<void(const HttpResponse*)>;
    void LoadWWW(const std::string& address, OnFetched onComplete, bool isHighPriority = false);

protected:
    void OnFrame() override;

private:
    class Request;
    class ResourceRequest;
    class WWWRequest;
    using Queue = std::deque<std::shared_ptr<Request>>;

    /// The unfinished request for which `isIt` returns true, or null.
    template <class R>
    std::shared_ptr<R> FindPending(const std::function<bool(const R&)>& isIt) const;
    void Enqueue(std::shared_ptr<Request> request, bool isHighPriority);
    bool StartFirst(Queue& queue);

    Queue m_requestsWaitingHighPriority;
    Queue m_requestsWaitingLowPriority;
    Queue m_requestsLoading;
};

}  // namespace gridlane
