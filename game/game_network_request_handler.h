// All requests to the game server go through this class.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "game/server_clock.h"

namespace gridlane {

class MilestoneContext;

/// It tells the game when a request starts and how it ends. Any answer may also bring the server's time, balances, the
/// player's profile, milestones and achievements; they are applied before the caller gets the answer.
class GameNetworkRequestHandler : public Object,
                                  public INetworkRequestHandler,
                                  public IKeyedNetworkRequestHandler,
                                  public IGamePart {
    DESCRIBE(GameNetworkRequestHandler, Object, m_clock, m_currency, m_milestones)
public:
    void OnGameCreated() override;
    DateTime ServerUtcDateTime() const override { return m_clock->GetServerDateTime(); }

    using IGenericNetworkRequestHandler::NetworkRequest;
    void NetworkRequest(const std::string& endPoint, const Json& payload,
                        std::function<void(const Json&)> successAction, FailureAction failureAction,
                        bool isQuietRequest, bool doQuietFail) override;

protected:
    void SendRequest(const std::string& endPoint, const Json& payload, const RecordFormatter& answerFormatter,
                     RecordAction successAction, FailureAction failureAction, bool isQuietRequest,
                     RequestPriority priority,
                     std::shared_ptr<const TimeoutErrorSettings> timeoutErrorSettings) override;

private:
    /// Tells the game of the request. If nobody is logged in, the request fails instead, and this returns false.
    bool Begin(const std::string& endPoint, Json& payload, bool isQuietRequest, const FailureAction& failureAction);
    template <class Answer>
    std::function<void(const Answer&)> Succeeding(const std::string& endPoint, bool isQuietRequest,
                                                  std::function<void(const Answer&)> successAction);
    FailureAction Failing(const std::string& endPoint, bool isQuietRequest, bool doQuietFail,
                          FailureAction failureAction);
    void ApplySideData(const std::string& endPoint, const std::shared_ptr<Record>& answer);
    void ApplySideData(const std::string& endPoint, const Json& answer);

    Use<ServerClock> m_clock;
    Use<ICurrencyReceiver> m_currency;
    Use<MilestoneContext> m_milestones;

    /// How many requests the player waits for behind the veil. While there are any, it stays, although a quiet request
    /// or any success would lift it. Otherwise the player could act on something that is about to change, and sell a
    /// card that they have just locked.
    int m_awaited = 0;
};

}  // namespace gridlane
