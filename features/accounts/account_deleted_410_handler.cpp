/*
 * Reacts to the backend's report that the account is deleted: shows one message, then begins a new
 * player and goes to the splash screen. `m_isTelling` holds back further reports until the message
 * is gone.
 */
#include "features/accounts/account_deleted_410_handler.h"

#include "contracts/game/module_table.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/splash.h"
#include "engine/core/while_alive.h"
#include "features/home/popups/account_deletion_confirmation_popup.h"
#include "network/corvex_backend.h"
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
        // The id is taken now, because the player may have another account by the time the message
        // closes. OnPlayerTold compares the two and leaves a newer account alone.
        auto told = [this, deletedId = CorvexBackend::Get()->UserId()] { OnPlayerTold(deletedId); };
        OpenPopupUntilGone("MessagePopup", Localisation::Localise("ACCOUNT_DELETION_MESSAGE"), WhileAlive(this, told),
                           IfAlreadyOpen::Insist);
    }
}

void AccountDeleted410Handler::OnPlayerTold(const std::string& deletedId) {
    // It is reset before the early return, or later reports would be ignored for good.
    m_isTelling = false;
    if (CorvexBackend::Get()->UserId() != deletedId) {
        return;
    }
    m_newPlayer->Begin();
    ShowSplash(*m_screenManager);  // any other screen shows what the deleted player had
}

}  // namespace gridlane
