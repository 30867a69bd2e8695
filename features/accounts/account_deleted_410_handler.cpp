#include "features/accounts/account_deleted_410_handler.h"

#include "contracts/game/module_table.h"
#include "features/home/popups/account_deletion_confirmation_popup.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "network/corvex_backend.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(AccountDeleted410Handler)

static const bool s_registered = ModuleTable::Register<AccountDeleted410Handler>();

void AccountDeleted410Handler::OnGameCreated() {
    CorvexBackend::Get()->AccountDeleted.Add(this, &AccountDeleted410Handler::OnAccountDeleted);
}

void AccountDeleted410Handler::OnAccountDeleted() {
    if (m_screenManager->TopPopup().As<UIAccountDeletionConfirmationPopup>()) {
        return;  // they have just deleted it themselves, and a request was still waiting
    }
    auto beginAgain = [newPlayer = m_newPlayer, screens = m_screenManager, deletedId = CorvexBackend::Get()->UserId()] {
        if (CorvexBackend::Get()->UserId() != deletedId) {
            return;
        }
        newPlayer->Begin();
        // All other screens still show the deleted player's data.
        if (Ref<ScreenBase> top = screens->TopScreen(); top && !top.As<UIBootSplashScreen>()) {
            screens->Show<UIBootSplashScreen>();
        }
    };
    m_screenManager->OpenPopup("MessagePopup", Localisation::Localise("ACCOUNT_DELETION_MESSAGE"), nullptr, beginAgain);
}

}  // namespace gridlane
