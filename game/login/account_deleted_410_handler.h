// The server says that the player's account no longer exists.
#pragma once

#include "game/i_game_part.h"
#include "game/login/new_player.h"
#include "ui/framework/i_screen_manager.h"

namespace gridlane {

/// Tells the player, who then goes on as a new one.
class AccountDeleted410Handler : public Object, public IGamePart {
    DESCRIBE(AccountDeleted410Handler, Object, m_screenManager, m_newPlayer)
public:
    void OnGameCreated() override;

private:
    /// All requests of the deleted account that were under way end here, some of them late.
    void OnAccountDeleted();

    Use<IScreenManager> m_screenManager;
    Use<NewPlayer> m_newPlayer;
};

}  // namespace gridlane
