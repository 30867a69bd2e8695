// How the game asks its server for something.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "contracts/network/reply.h"
#include "contracts/network/request.h"
#include "contracts/network/request_settings.h"
#include "engine/core/date_time.h"
#include "engine/core/json_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class RecordFormatter;
struct Record;

struct RequestOptions {
    /// Shows neither the waiting screen nor a failure. If the player must know of it, failureAction tells them.
    bool quiet = false;
    RequestPriority priority = RequestPriority::Normal;
    std::shared_ptr<const TimeoutErrorSettings> timeout{};
};

/// Each answer first updates the clock, the balances, the profile, the battle pass and the achievements; then its
/// successAction runs. One of the two callbacks always follows, but never inside the requesting call; each may be
/// missing. A request that is made while nobody is logged in fails with the status 0.
///
/// Unless a request is quiet, the player can only load the game again after its failure, and never reads the server's
/// reason. So ask the shared rule before sending, and tell the player what it forbids.
class IGenericNetworkRequestHandler : public IInjectable {
public:
    /// Sends a request.
    ///     m_requests->Send(SellCardRequest{id}, WhileAlive(this, &Deck::OnSold), nullptr, {.quiet = true});
    template <Request R>
    void Send(const R& request, std::function<void(std::shared_ptr<typename R::Answer>)> successAction = nullptr,
              FailureAction failureAction = nullptr, const RequestOptions& options = {}) {
        RequestMessage message = RequestMessage::Of(request);
        NetworkRequest<typename R::Answer>(message.address, message.payload, std::move(successAction),
                                           std::move(failureAction), options.quiet, options.priority, options.timeout);
    }

    /// The same for a routine, which waits for the reply. A manager that asks for others gives `received`: it gets the
    /// reply before they go on, and also when nobody waits any more.
    ///     return m_requests->Ask(ClaimGiftRequest{}, WhileAlive(this, &Gifts::OnClaimed));
    template <Request R>
    [[nodiscard]] Reply<typename R::Answer> Ask(const R& request,
                                                std::function<void(const Reply<typename R::Answer>&)> received,
                                                const RequestOptions& options = {}) {
        using Answer = typename R::Answer;
        Reply<Answer> reply(std::make_shared<typename Reply<Answer>::Outcome>());
        auto end = [reply, received = std::move(received)](typename Reply<Answer>::Outcome outcome) {
            *reply.m_outcome = std::move(outcome);
            if (received) {
                received(reply);
            }
        };
        auto answered = [end](std::shared_ptr<Answer> answer) { end({.isKnown = true, .answer = std::move(answer)}); };
        auto failed = [end](int statusCode, const std::string& message) {
            end({.isKnown = true, .statusCode = statusCode, .message = message});
        };
        Send(request, answered, failed, options);
        return reply;
    }
    template <Request R>
    [[nodiscard]] Reply<typename R::Answer> Ask(const R& request, const RequestOptions& options = {}) {
        return Ask(request, nullptr, options);
    }

    /// Send and Ask both end here. Without a payload (nullptr) it is a GET request; with one, even an empty object, a
    /// POST.
    template <class T>
    void NetworkRequest(const std::string& endPoint, const Json& payload,
                        std::type_identity_t<std::function<void(std::shared_ptr<T>)>> successAction,
                        FailureAction failureAction, bool isQuietRequest = false,
                        RequestPriority priority = RequestPriority::Normal,
                        std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings = nullptr) {
        RecordAction answered;
        if (successAction) {
            answered = [successAction = std::move(successAction)](const std::shared_ptr<Record>& answer) {
                successAction(std::static_pointer_cast<T>(answer));
            };
        }
        SendRequest(endPoint, payload, T::StaticFormatter(), std::move(answered), std::move(failureAction),
                    isQuietRequest, priority, std::move(timeoutErrorSettings));
    }

protected:
    using RecordAction = std::function<void(const std::shared_ptr<Record>&)>;
    virtual void SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter& answerFormatter,
                             RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                             RequestPriority priority,
                             std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) = 0;
};

/// Adds the server's time, which the battle pass needs.
class INetworkRequestHandler : public IGenericNetworkRequestHandler {
public:
    virtual DateTime ServerUtcDateTime() const = 0;
};

/// The same for answers that are read as untyped data.
class IKeyedNetworkRequestHandler : public IInjectable {
public:
    virtual void NetworkRequest(const std::string& endPoint, const Json& payload,
                                std::function<void(const Json&)> successAction, FailureAction failureAction,
                                bool isQuietRequest, bool doQuietFail) = 0;
};

}  // namespace gridlane
