/*
 * Collects requests in two waiting queues and moves at most one of them per frame to the list of
 * running loads. Before a request is made, FindPending looks for an unfinished one that fits, so
 * that several callers share one load and each adds its own callback. When the load ends, Finish
 * marks the request and calls them all; the next OnFrame that finds it finished removes it. Loads
 * that were started run side by side, without a limit on their number.
 */
#include "platform/assets/async_load_delegate.h"

#include "platform/assets/resource_manager.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/http_client.h"

namespace gridlane {

DESCRIBED(AsyncLoadDelegate)

/// One load. The delegate holds it until it has finished.
class AsyncLoadDelegate::Request {
public:
    enum class LoadState : uint8_t { Waiting, Loading, Finished };

    explicit Request(std::string path) : m_path(std::move(path)) {}
    virtual ~Request() = default;
    virtual Routine Loader() = 0;

    const std::string& Path() const { return m_path; }
    LoadState State = LoadState::Waiting;

protected:
    /// Ends the request and calls back everybody who asked for it. From here on, a request for the same path starts a
    /// new load.
    template <class T>
    void Finish(std::vector<std::function<void(T)>>& onCompleteActions, std::type_identity_t<T> result) {
        // Marked before the callbacks run, so that one which asks for the same path again gets a
        // new request instead of joining this one, whose list has already been taken.
        State = LoadState::Finished;
        for (const auto& onComplete : std::exchange(onCompleteActions, {})) {
            // An exception is logged here, so that it doesn't keep the other callers from getting
            // their answer.
            try {
                onComplete(result);
            } catch (...) {
                Log::Exception("What followed the load of " + m_path);
            }
        }
    }

private:
    std::string m_path;
};

class AsyncLoadDelegate::ResourceRequest : public Request, public IResourceHandle {
public:
    ResourceRequest(std::type_index type, const std::string& path) : Request(path), m_type(type) {}

    std::string ResourceName() const override { return Path(); }
    std::shared_ptr<Object> ResourceRef() const override { return m_resource; }
    bool IsResourceLoaded() const override { return State == LoadState::Finished; }
    std::type_index Type() const { return m_type; }

    Routine Loader() override {
        AWAIT(ResourceManager::LoadAnyAsync(m_type, Path(), Cache, [this](const std::shared_ptr<Object>& resource) {
            // Stored before Finish, so that a callback that looks at the handle finds the resource
            // there.
            m_resource = resource;
            Finish(OnCompleteActions, resource);
        }));
    }

    bool Cache = false;
    std::vector<OnLoaded> OnCompleteActions;

private:
    std::type_index m_type;
    std::shared_ptr<Object> m_resource;
};

class AsyncLoadDelegate::WWWRequest : public Request {
public:
    using Request::Request;

    Routine Loader() override {
        std::shared_ptr<HttpExchange> exchange = HttpClient::Shared()->Send({.url = Path()});
        AWAIT(Until([exchange] { return exchange->IsDone(); }));
        const HttpResponse& response = exchange->Response();
        // Any status from 200 to 299 counts as success; 404, for example, gives the callbacks
        // null. The pointer they get belongs to the exchange, so they must copy what they want to
        // keep.
        bool isThere = response.status >= 200 && response.status < 300;
        Finish(OnCompleteActions, isThere ? &response : nullptr);
    }

    std::vector<OnFetched> OnCompleteActions;
};

std::shared_ptr<IResourceHandle> AsyncLoadDelegate::LoadAnyResource(std::type_index type, const std::string& path,
                                                                    bool cache, OnLoaded onComplete,
                                                                    bool isHighPriority) {
    if (path.empty()) {
        return nullptr;
    }
    std::string mapped = FeatureSetManager::GetAssetPath(path);
    // Paths are compared after mapping, so two names that lead to the same asset share a load. The
    // type must match too, because one name may stand for assets of different types.
    auto request = FindPending<ResourceRequest>([&](const ResourceRequest& pending) {
        return pending.Type() == type && FeatureSetManager::GetAssetPath(pending.Path()) == mapped;
    });
    if (!request) {
        request = std::make_shared<ResourceRequest>(type, path);
        Enqueue(request, isHighPriority);
    }
    // One caller who wants the resource cached is enough; a later one who doesn't can't undo it.
    request->Cache |= cache;
    request->OnCompleteActions.push_back(std::move(onComplete));
    return request;
}

void AsyncLoadDelegate::LoadWWW(const std::string& address, OnFetched onComplete, bool isHighPriority) {
    if (address.empty()) {
        return;
    }
    // Addresses must be equal character by character to share a request.
    auto request = FindPending<WWWRequest>([&](const WWWRequest& pending) { return pending.Path() == address; });
    if (!request) {
        request = std::make_shared<WWWRequest>(address);
        Enqueue(request, isHighPriority);
    }
    request->OnCompleteActions.push_back(std::move(onComplete));
}

template <class R>
std::shared_ptr<R> AsyncLoadDelegate::FindPending(const std::function<bool(const R&)>& isIt) const {
    for (const Queue* queue : {&m_requestsLoading, &m_requestsWaitingLowPriority, &m_requestsWaitingHighPriority}) {
        for (const std::shared_ptr<Request>& any : *queue) {
            auto request = std::dynamic_pointer_cast<R>(any);
            // Finished requests stay in the loading list until OnFrame clears it, so the state has
            // to be checked as well. The cast skips requests of the other kind.
            if (request && request->State != Request::LoadState::Finished && isIt(*request)) {
                return request;
            }
        }
    }
    return nullptr;
}

void AsyncLoadDelegate::Enqueue(std::shared_ptr<Request> request, bool isHighPriority) {
    (isHighPriority ? m_requestsWaitingHighPriority : m_requestsWaitingLowPriority).push_back(std::move(request));
}

void AsyncLoadDelegate::OnFrame() {
    // Low priority gets its turn only in a frame in which no high request waits. With two high and
    // one low waiting, the low one starts in the third frame, or later if more high ones arrive.
    if (!StartFirst(m_requestsWaitingHighPriority)) {
        StartFirst(m_requestsWaitingLowPriority);
    }
    std::erase_if(m_requestsLoading,
                  [](const auto& request) { return request->State == Request::LoadState::Finished; });
}

bool AsyncLoadDelegate::StartFirst(Queue& queue) {
    if (queue.empty()) {
        return false;
    }
    std::shared_ptr<Request> request = std::move(queue.front());
    queue.pop_front();
    // The request is listed and marked as loading before its routine starts. If the routine
    // finished at once, setting the state afterwards would overwrite Finished, and the request
    // would never be removed.
    m_requestsLoading.push_back(request);
    request->State = Request::LoadState::Loading;
    StartRoutine(request->Loader());
    return true;
}

}  // namespace gridlane
