// How the game asks its server for something.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "contracts/network/request_settings.h"
#include "engine/core/date_time.h"
#include "engine/core/json_fwd.h"
#include "foundation/injectable.h"

namespace gridlane {

class RecordFormatter;
struct Record;

/// Each answer first updates the clock, the balances, the profile, the battle pass and the achievements; then its
/// successAction runs. Callbacks never run inside the requesting call, and each may be missing.
class IGenericNetworkRequestHandler : public IInjectable {
public:
    /// Without payload (nullptr) it is a GET, with one, also an empty object, a POST:
    ///     handler->NetworkRequest<ClaimPrizeResponseDto>("api/game/claimprize", {{"matchId", id}}, onSuccess, onFail);
    /// A quiet request shows no waiting screen. False when it was refused: then nobody is called back.
    template <class T>
    bool NetworkRequest(const std::string& endPoint, const Json& payload,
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
        return SendRequest(endPoint, payload, T::StaticFormatter(), std::move(answered), std::move(failureAction),
                           isQuietRequest, priority, std::move(timeoutErrorSettings));
    }

protected:
    using RecordAction = std::function<void(const std::shared_ptr<Record>&)>;
    virtual bool SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter& answerFormatter,
                             RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                             RequestPriority priority,
                             std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) = 0;
};

/// What the battle pass needs besides.
class INetworkRequestHandler : public IGenericNetworkRequestHandler {
public:
    virtual DateTime ServerUtcDateTime() const = 0;
};

/// The same for answers that are read as untyped data.
class IKeyedNetworkRequestHandler : public IInjectable {
public:
    virtual bool NetworkRequest(const std::string& endPoint, const Json& payload,
                                std::function<void(const Json&)> successAction, FailureAction failureAction,
                                bool isQuietRequest, bool doQuietFail) = 0;
};

}  // namespace gridlane
