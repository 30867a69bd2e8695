// Request handlers for features and test scenes that run without a server.
#pragma once

#include "contracts/network/i_network_request_handler.h"
#include "engine/core/object.h"

namespace gridlane {

struct Record;

/// Answers after a moment with what a subclass provides, and raises the same events as the real handler. A request to
/// the endpoint "Fail" fails.
class MockNetworkHandler : public Object, public INetworkRequestHandler {
public:
    static constexpr const char* kFailEndpointName = "Fail";
    static constexpr int kFailStatusCode = -1;
    static constexpr const char* kFailMessage = "Mock Fail";
    static constexpr const char* kGameObjectName = "MockNetworkHandler";  // all such handlers answer from there

    DateTime ServerUtcDateTime() const override;

protected:
    void SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter& answerFormatter,
                     RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                     RequestPriority priority,
                     std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) override;

    /// Sets `response` to the record with which this endpoint answers; it is null at first.
    virtual void SetupMockResponse(const std::string& /*endPoint*/, const Json& /*payload*/,
                                   std::shared_ptr<Record>& /*response*/) {}
};

/// The same for answers that are untyped data.
class MockKeyedNetworkHandler : public Object, public IKeyedNetworkRequestHandler {
public:
    void NetworkRequest(const std::string& endPoint, const Json& payload,
                        std::function<void(const Json&)> successAction, FailureAction failureAction,
                        bool isQuietRequest, bool doQuietFail) override;

protected:
    /// Fills `response`, which is an empty object at first.
    virtual void SetupMockResponse(const std::string& /*endPoint*/, const Json& /*payload*/, Json& /*response*/) {}
};

}  // namespace gridlane
