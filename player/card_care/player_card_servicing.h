// Gives tired cars all their races back at once, for money.
#pragma once

#include "foundation/events/router_subscription.h"
#include "player/player_component.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class IServerDateTimeService;
class ITutorialManager;
struct CardRecordDto;

/// Screens ask for a service by Card_Service. Who waits instead gets the races back one by one from CardRecordUpdater,
/// which needs to know from the server since when a card waits. If that is missing, a card without any race gets one
/// back here. Each way ends with PlayerCardServicing_CardServiced.
class PlayerCardServicing : public PlayerComponent {
    DESCRIBE(PlayerCardServicing, PlayerComponent, m_tutorialManager, m_playerDeckService, m_serverDateTimeService,
             m_genericNetworkRequestHandler)
protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnCardService(const Param& parameter);
    void OnServiced(const std::shared_ptr<CardRecordDto>& card);
    void CheckForServiceCompletion();

    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    RouterSubscription m_subscription;
    double m_nextServiceCompletionCheckTime = 0;  // in unscaled time
};

}  // namespace gridlane
