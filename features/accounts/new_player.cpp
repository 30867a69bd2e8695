#include "features/accounts/new_player.h"

#include "contracts/game/module_table.h"
#include "features/accounts/social/corvex_social.h"

namespace gridlane {

DESCRIBED(NewPlayer)

static const bool s_registered = ModuleTable::Register<NewPlayer>();

void NewPlayer::Begin() {
    m_saveGameDeletionService->DeleteSaveGame(false);
    CorvexSocial::Get()->ForgetPlayer();
    m_loginService->CreateNewSession();
    m_networkSyncService->StartLogin("null");
}

}  // namespace gridlane
