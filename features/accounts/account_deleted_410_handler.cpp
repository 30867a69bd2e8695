#include "features/accounts/account_deleted_410_handler.h"

#include "contracts/game/game.h"
#include "contracts/game/module_table.h"
#include "contracts/ui/until_read.h"
#include "features/home/popups/account_deletion_confirmation_popup.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "network/corvex_backend.h"
#include "platform/assets/coroutine_delegate.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(AccountDeleted410Handler)

static const bool s_registered = ModuleTable::Register<AccountDeleted410Handler>();

void AccountDeleted410Handler::OnGameCreated() {
    CorvexBackend::Get()->AccountDeleted.Add(this, &AccountDeleted410Handler::OnAccountDeleted);
}

void AccountDeleted410Handler::OnAccountDeleted() {
    // They may have just deleted it themselves, and a request was still waiting.
    if (!m_screenManager->TopPopup().As<UIAccountDeletionConfirmationPopup>() && !std::exchange(m_isTelling, true)) {
        Game::CoroutineDelegate()->StartRoutine(TellAndBeginAgain());
    }
}

Routine AccountDeleted410Handler::TellAndBeginAgain() {
    const std::string deletedId = CorvexBackend::Get()->UserId();
    AWAIT(UntilRead(m_screenManager, "MessagePopup", Localisation::Localise("ACCOUNT_DELETION_MESSAGE")));
    m_isTelling = false;
    if (CorvexBackend::Get()->UserId() != deletedId) {
        co_return;
    }
    m_newPlayer->Begin();
    // Any other screen shows what the deleted player had.
    if (Ref<ScreenBase> top = m_screenManager->TopScreen(); top && !top.As<UIBootSplashScreen>()) {
        m_screenManager->Show<UIBootSplashScreen>();
    }
}

}  // namespace gridlane
