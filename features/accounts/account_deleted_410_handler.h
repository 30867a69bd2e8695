// What happens when the server answers that the player's account no longer exists.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/accounts/new_player.h"

namespace gridlane {

/// Tells the player that the account is gone, and lets them go on as a new one.
class AccountDeleted410Handler : public Object, public IGamePart {
    DESCRIBE(AccountDeleted410Handler, Object, m_screenManager, m_newPlayer)
public:
    void OnGameCreated() override;

private:
    /// Called for every request of the deleted account that was still under way, and so several times, some of them
    /// late.
    void OnAccountDeleted();
    void OnPlayerTold(const std::string& deletedId);

    Use<IScreenManager> m_screenManager;
    Use<NewPlayer> m_newPlayer;
    bool m_isTelling = false;
};

}  // namespace gridlane
