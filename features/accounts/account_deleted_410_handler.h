// The server says that the player's account no longer exists.
#pragma once

#include "contracts/game/i_game_part.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/routine.h"
#include "features/accounts/new_player.h"

namespace gridlane {

/// Tells the player, who then goes on as a new one.
class AccountDeleted410Handler : public Object, public IGamePart {
    DESCRIBE(AccountDeleted410Handler, Object, m_screenManager, m_newPlayer)
public:
    void OnGameCreated() override;

private:
    /// All requests of the deleted account that were under way end here, some of them late.
    void OnAccountDeleted();
    Routine TellAndBeginAgain();

    Use<IScreenManager> m_screenManager;
    Use<NewPlayer> m_newPlayer;
    bool m_isTelling = false;
};

}  // namespace gridlane
