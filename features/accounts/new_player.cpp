#include "features/accounts/new_player.h"

#include "contracts/game/module_table.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {

DESCRIBED(NewPlayer)

static const bool s_registered = ModuleTable::Register<NewPlayer>();

void NewPlayer::Begin() {
    CorvexSocial::Get()->ForgetPlayer();  // first, because signing out is stored as a choice of the player
    m_saveGameDeletionService->DeleteSaveGame(false);
    m_loginService->CreateNewSession();
    m_networkSyncService->StartLogin("null");
}

}  // namespace gridlane
