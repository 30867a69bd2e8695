// Upgrades the player's cards, and completes their fuses. The deck starts the fuses.
#pragma once

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "foundation/events/event_router.h"
#include "player/player_component.h"

namespace gridlane {

class IGenericNetworkRequestHandler;
class IPlayerDeckService;
class IServerDateTimeService;
class ITutorialManager;
struct CardFuseUpgradeConfirmParams;

/// Screens ask for a change by an event (left), and another event reports it (right):
///
///   Card_Upgrade    PlayerCardUpgrades_CardUpgraded, or PlayerCardUpgrades_CardUpgradeFailed
///   Card_FuseSkip   PlayerCardUpgrades_CardFused, which also comes when a fuse's time is over
///
/// The server decides and charges. A fuse ends by the clock, without a word to the server.
class PlayerCardUpgrades : public PlayerComponent {
    DESCRIBE(PlayerCardUpgrades, PlayerComponent, m_tutorialManager, m_playerDeckService, m_serverDateTimeService,
             m_genericNetworkRequestHandler)
public:
    static constexpr int kMaxUpgradeSlotsPerCard = 24;
    static constexpr int kNumFuseCardsRequired = 3;
    static constexpr int kNumLegendaryFuseCardsRequired = 1;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnCardUpgrade(const CardFuseUpgradeConfirmParams& confirmed);
    void NetworkUpgradeCard(const std::shared_ptr<CardRecord>& card, CardUpgradeType part);
    void OnCardFuseSkip(const Param& parameter);
    void CheckForFuseCompletion();

    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IServerDateTimeService> m_serverDateTimeService;
    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Subscriptions m_subscriptions;
    double m_nextFuseCompletionCheckTime = 0;  // in unscaled time
};

}  // namespace gridlane
