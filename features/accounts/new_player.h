// Starts over as a player whom the server doesn't know yet.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/i_save_game_deletion_service.h"
#include "engine/core/describe.h"

namespace gridlane {

/// Forgets everything that is stored of the old player, including the session with the server and their sign-ins. The
/// new one is first asked what the law demands.
class NewPlayer : public Object, public IInjectable {
    DESCRIBE(NewPlayer, Object, m_saveGameDeletionService, m_loginService, m_networkSyncService)
public:
    void Begin();

private:
    Use<ISaveGameDeletionService> m_saveGameDeletionService;
    Use<ILoginService> m_loginService;
    Use<INetworkSyncService> m_networkSyncService;
};

}  // namespace gridlane
