// How all code of the game talks to its server.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/progression/i_milestone_end_points.h"
#include "foundation/events/router_subscription.h"
#include "game/server_clock.h"

namespace gridlane {

struct RootGridlaneNetworkResponseDto;

/// Tells the game when a request starts and how it ends, and applies what any answer may bring along (the server's
/// time, balances, the player's profile, battle pass and achievements) before whoever asked sees the answer.
///
/// The back end drops some requests without a word to whoever asked: the player gets a notice instead (an account that
/// is deleted, a part of the game that is closed). These fail when the next boot sync starts, so that nothing stays
/// busy.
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
    /// The callbacks that the back end holds share it with m_openRequests, and with nobody else.
    struct OpenRequest {
        std::string endPoint;
        FailureAction failureAction;
        bool isQuiet;
    };

    /// False when nobody is logged in.
    bool Begin(const std::string& endPoint, Json& payload, bool isQuietRequest);
    std::shared_ptr<OpenRequest> Open(const std::string& endPoint, FailureAction failureAction, bool isQuiet);
    /// Then the veil must stay, which a quiet start and any success would lift: or they would act on what is about to
    /// change, and sell the card that they have just locked.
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
