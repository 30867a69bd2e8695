// How all code of the game talks to its server.
#pragma once

#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/progression/i_milestone_end_points.h"
#include "game/server_clock.h"

namespace gridlane {

struct RootGridlaneNetworkResponseDto;

/// Tells the game when a request starts and how it ends, and applies what any answer may bring along (the server's
/// time, balances, the player's profile, battle pass and achievements) before whoever asked sees the answer.
class GameNetworkRequestHandler : public Object, public INetworkRequestHandler, public IKeyedNetworkRequestHandler {
    DESCRIBE(GameNetworkRequestHandler, Object, m_clock, m_currency, m_milestones)
public:
    DateTime ServerUtcDateTime() const override { return m_clock->GetServerDateTime(); }

    using IGenericNetworkRequestHandler::NetworkRequest;
    bool NetworkRequest(const std::string& endPoint, const Json& payload,
                        std::function<void(const Json&)> successAction, FailureAction failureAction,
                        bool isQuietRequest, bool doQuietFail) override;

protected:
    bool SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter& answerFormatter,
                     RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                     RequestPriority priority,
                     std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) override;

private:
    /// False when nobody is logged in.
    bool Begin(const std::string& endPoint, Json& payload, bool isQuietRequest);
    FailureAction Failing(const std::string& endPoint, FailureAction failureAction, bool doQuietFail);
    void ApplySideData(const std::string& endPoint, const Record* answer);
    void ApplySideData(const std::string& endPoint, const Json& answer);

    Use<ServerClock> m_clock;
    Use<ICurrencyReceiver> m_currency;
    Use<IMilestoneEndPoints> m_milestones;
};

}  // namespace gridlane
