// All requests to the game server go through this class.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/progression/i_milestone_end_points.h"
#include "foundation/events/router_subscription.h"
#include "game/server_clock.h"

namespace gridlane {

struct RootGridlaneNetworkResponseDto;

/// It tells the game when a request starts and how it ends. Any answer may also bring the server's time, balances, the
/// player's profile, milestones and achievements; they are applied before the caller gets the answer.
///
/// After some answers (a deleted account, a closed part of the game) the player gets a notice, and the back end never
/// calls the caller back. Such requests fail here when the next boot sync starts, so that nothing stays busy for ever.
class GameNetworkRequestHandler : public Object,
                                  public INetworkRequestHandler,
                                  public IKeyedNetworkRequestHandler,
                                  public IGamePart {
    DESCRIBE(GameNetworkRequestHandler, Object, m_clock, m_currency, m_milestones)
public:
    void OnGameCreated() override;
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
    /// Shared by m_openRequests and the callbacks that the back end holds, and by nobody else. So it shows whether the
    /// back end still has the callbacks.
    struct OpenRequest {
        std::string endPoint;
        FailureAction failureAction;
        bool isQuiet;
    };

    /// Returns false if nobody is logged in.
    bool Begin(const std::string& endPoint, Json& payload, bool isQuietRequest);
    std::shared_ptr<OpenRequest> Open(const std::string& endPoint, FailureAction failureAction, bool isQuiet);
    /// Whether the player waits for an answer behind the veil. The veil must then stay, although a quiet request or any
    /// success would lift it. Otherwise the player could act on something that is about to change, and sell a card that
    /// they have just locked.
    bool IsPlayerWaiting() const;
    void EndWaiting() const;
    FailureAction Failing(std::shared_ptr<OpenRequest> request, bool doQuietFail);
    void FailDroppedRequests();
    void ApplySideData(const std::string& endPoint, const Record* answer);
    void ApplySideData(const std::string& endPoint, const Json& answer);

    Use<ServerClock> m_clock;
    Use<ICurrencyReceiver> m_currency;
    Use<IMilestoneEndPoints> m_milestones;

    std::vector<std::shared_ptr<OpenRequest>> m_openRequests;
    RouterSubscription m_bootSyncSubscription;
};

}  // namespace gridlane
