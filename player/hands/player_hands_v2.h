// Moves the hands that an older version of the game has left on this device into the store of saved hands.
#pragma once

#include "foundation/events/router_subscription.h"
#include "platform/variables/game_mode_enum.h"
#include "player/hands/player_hands.h"

namespace gridlane {

class IPlayerHandsResource;

/// This happens once, when the deck arrives. A card that is no longer kept leaves its slot empty. The old settings
/// aren't deleted. The hands of each mode go into the collection that is named after it.
class PlayerHandsV2 : public PlayerComponent {
    DESCRIBE(PlayerHandsV2, PlayerComponent, m_eventGameModeEnum, m_ladderGameModeEnum, m_campaignGameModeEnum,
             m_clubsGameModeEnum, m_playerDeckService)
protected:
    void OnCreated() override;

private:
    static bool CanDoMigration();
    void OnReceivedPlayerDeck();
    void Migrate(PlayerHands::HAND_TYPE type, const std::string& collection, IPlayerHandsResource& store) const;

    std::shared_ptr<GameModeEnum> m_eventGameModeEnum;
    std::shared_ptr<GameModeEnum> m_ladderGameModeEnum;
    std::shared_ptr<GameModeEnum> m_campaignGameModeEnum;
    std::shared_ptr<GameModeEnum> m_clubsGameModeEnum;
    Use<IPlayerDeckService> m_playerDeckService;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
