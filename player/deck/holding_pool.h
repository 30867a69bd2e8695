// What the player has chosen for new cars, until the server knows it too.
#pragma once

#include <unordered_set>

#include "contracts/cards/card_fwd.h"
#include "contracts/game/i_game_part.h"
#include "contracts/network/request_settings.h"
#include "engine/core/enum_type.h"
#include "engine/core/guid.h"
#include "foundation/events/event_router.h"
#include "player/player_component.h"

namespace gridlane {

class IAnalyticsService;
class IGenericNetworkRequestHandler;
class INetworkSyncService;
class IScreenManager;
class IServerDateTimeService;
class IWaitScreenService;

NAMED_ENUM(HeldCardChoice, uint8_t, Sell, Keep, KeepAndLock)

/// New cars are kept and sold at once, and the server hears of many in one request: when the player has paused, before
/// any request that they wait for, and before the game ends or is minimised.
///
/// Each choice is written down first, and forgotten only when the server has answered it. Whatever comes in between (a
/// kill, a server that is silent, a new copy of the deck), the deck goes on showing the cars as the player has chosen,
/// and the choice is sent again, before what the player asks for next. Only if the server refuses it, the player is
/// told, and can choose again.
class HoldingPool : public PlayerComponent, public IGamePart {
    DESCRIBE(HoldingPool, PlayerComponent, m_networkRequestHandler, m_serverDateTimeService, m_analyticsService,
             m_networkSyncService, m_screenManager, m_waitScreenService)
public:
    using Choice = HeldCardChoice;

    /// It takes the place of an earlier choice for the same card.
    void Choose(const CardRecord& card, Choice choice);
    std::optional<Choice> ChoiceFor(const GUID& card) const;
    /// Call it when a card is gone in another way.
    void Forget(const GUID& card);
    /// Call it when the whole deck has come from the server. What was chosen for other cards than those that are still
    /// held there has been carried out; the rest is sent again.
    void OnDeckReceived(const std::unordered_set<GUID>& heldOnServer);

    /// The cards that will take a slot which the server still counts as free.
    int CardsToKeep() const;

    void ForgetPlayer() override { m_choices.reset(); }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    struct Chosen {
        GUID card{};
        Choice choice{};
        bool isOnItsWay = false;
    };

    std::vector<Chosen>& Choices() const;
    void Store() const;
    void Forget(const std::vector<GUID>& cards);

    /// Sends all that waits, and returns whether any request is still unanswered.
    bool Send(RequestPriority priority = RequestPriority::Normal);
    template <class BatchRequest>
    void SendAs(Choice choice, RequestPriority priority);
    bool IsSending() const;
    void OnBatchFailed(const std::vector<GUID>& cards, int statusCode, const std::string& message);
    void OnRequestStarted(const Param& request);
    void OnRequestsEnded() { m_triesAhead = 0; }
    void OnHeldCardPopupClosed();
    Routine WaitForAnswers();
    void TellOfRefusal();

    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IAnalyticsService> m_analyticsService;
    Use<INetworkSyncService> m_networkSyncService;
    Use<IScreenManager> m_screenManager;
    Use<IWaitScreenService> m_waitScreenService;
    Subscriptions m_subscriptions;

    mutable std::optional<std::vector<Chosen>> m_choices;  // empty until they are read for the player who has logged in
    double m_timeTilSend = 0;
    /// How often the choices may still go ahead of a request that the player waits for; 0 while there is none.
    int m_triesAhead = 0;
    bool m_isTellingOfRefusal = false;
    Started m_waiting;
};

}  // namespace gridlane
