/*
 * Queues loads, starts them frame by frame and tells those who asked when a load has ended.
 * LoadAnyResource joins a pending request or adds a new one to a waiting queue, OnFrame moves a
 * request from there to m_requestsLoading, and its routine leads to Finish, which stores the
 * result and runs the callbacks. FindPending goes by the state of a request, so a finished one is
 * no longer joined even if it is still in a queue.
 */
#include "ui/framework/assets/async_load_delegate.h"

#include "ui/framework/assets/resource_manager.h"

namespace gridlane {

DESCRIBED(AsyncLoadDelegate)

class AsyncLoadDelegate::ResourceRequest : public IResourceHandle {
public:
    enum class LoadState : uint8_t { Waiting, Loading, Finished };

    ResourceRequest(std::type_index type, std::string path) : m_type(type), m_path(std::move(path)) {}

    std::string ResourceName() const override { return m_path; }
    std::shared_ptr<Object> ResourceRef() const override { return m_resource; }
    bool IsResourceLoaded() const override { return State == LoadState::Finished; }
    bool IsFor(std::type_index type, const std::string& path) const {
        return State != LoadState::Finished && m_type == type && m_path == path;
    }

    /// Runs on the delegate.
    static Routine Load(std::shared_ptr<ResourceRequest> request) {
        // The request comes as a shared pointer so that the routine and its callback keep it
        // alive, even if no queue or caller holds it any more.
        request->State = LoadState::Loading;
        AWAIT(ResourceManager::LoadAnyAsync(
            request->m_type, request->m_path, request->Cache,
            [request](const std::shared_ptr<Object>& resource) { request->Finish(resource); }));
    }

    LoadState State = LoadState::Waiting;
    bool Cache = false;
    std::vector<OnLoaded> OnCompleteActions;

private:
    /// Who asks for the same path from here on gets a load of its own.
    void Finish(const std::shared_ptr<Object>& resource) {
        m_resource = resource;
        // Set before the callbacks run, because a request made by one of them must not join a list
        // that has already been taken.
        State = LoadState::Finished;
        for (const OnLoaded& onComplete : std::exchange(OnCompleteActions, {})) {
            // A callback that throws must not keep the others from hearing of the load.
            try {
                onComplete(resource);
            } catch (...) {
                Log::Exception("What followed the load of " + m_path);
            }
        }
    }

    std::type_index m_type;
    std::string m_path;
    std::shared_ptr<Object> m_resource;
};

std::shared_ptr<IResourceHandle> AsyncLoadDelegate::LoadAnyResource(std::type_index type, const std::string& path,
                                                                    bool cache, OnLoaded onComplete,
                                                                    bool isHighPriority) {
    // No request is made and onComplete is never called, so callers must expect a null handle.
    if (path.empty()) {
        return nullptr;
    }
    std::shared_ptr<ResourceRequest> request = FindPending(type, path);
    if (!request) {
        request = std::make_shared<ResourceRequest>(type, path);
        (isHighPriority ? m_requestsWaitingHighPriority : m_requestsWaitingLowPriority).push_back(request);
    }
    // While the request waits, one caller who wants caching is enough to turn it on for the shared
    // load.
    request->Cache |= cache;
    request->OnCompleteActions.push_back(std::move(onComplete));
    return request;
}

std::shared_ptr<AsyncLoadDelegate::ResourceRequest> AsyncLoadDelegate::FindPending(std::type_index type,
                                                                                   const std::string& path) const {
    for (const Queue* queue : {&m_requestsLoading, &m_requestsWaitingLowPriority, &m_requestsWaitingHighPriority}) {
        for (const std::shared_ptr<ResourceRequest>& request : *queue) {
            if (request->IsFor(type, path)) {
                return request;
            }
        }
    }
    return nullptr;
}

void AsyncLoadDelegate::OnFrame() {
    // With two requests of high priority and one of low waiting, the low one starts in the third
    // frame if no more arrive.
    if (!StartFirst(m_requestsWaitingHighPriority)) {
        StartFirst(m_requestsWaitingLowPriority);
    }
    std::erase_if(m_requestsLoading, [](const auto& request) { return request->IsResourceLoaded(); });
}

bool AsyncLoadDelegate::StartFirst(Queue& queue) {
    if (queue.empty()) {
        return false;
    }
    std::shared_ptr<ResourceRequest> request = std::move(queue.front());
    queue.pop_front();
    m_requestsLoading.push_back(request);
    StartRoutine(ResourceRequest::Load(request));
    return true;
}

}  // namespace gridlane
