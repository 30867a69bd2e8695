/*
 * Puts a yes-or-no warning between the button and the deletion of the account. A click opens the
 * popup, and its answer arrives in OnWarningAnswered, which hands over to the deletion flow after
 * a yes.
 */
#include "features/accounts/account_delete_button.h"

#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "features/home/popups/yes_no_popup.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(UIAccountDeleteButtonBehaviour)

void UIAccountDeleteButtonBehaviour::AwakeCallback() {
    UIElement::AwakeCallback();
    m_accountDeleteButton->clicked.Add(this, &UIAccountDeleteButtonBehaviour::OnClicked);
}

void UIAccountDeleteButtonBehaviour::OnClicked() {
    if (!CorvexSupport::Exists()) {
        return;
    }
    std::string warning = m_localisationService->Localise("ACCOUNT_DEL_IOS_WARNING_BODY");
    if (CorvexSocial::Get()->IsLoggedIn(ESocialProvider::k_eApple)) {
        warning += " " + m_localisationService->Localise("ACCOUNT_DEL_IOS_REAUTHENTICATE_REQUIRED");
    }
    auto answered = WhileAlive(this, &UIAccountDeleteButtonBehaviour::OnWarningAnswered);
    m_screenManager->Open<UIYesNoPopup>(warning, [answered](UIYesNoPopup& popup) { popup.ClickedResult = answered; });
}

void UIAccountDeleteButtonBehaviour::OnWarningAnswered(bool doesDelete) {
    if (!doesDelete) {
        return;
    }
    // This counts the yes to the warning, so attempts that end at the code popup are included.
    m_analyticsService->SendAnalytic("AccountDeletion.Attempt");
    // The controller is made once and then reused, so its code stays the same when the player
    // tries again. Its services must be injected before the popup is opened through them.
    if (!m_deletionFlowPopupController) {
        m_deletionFlowPopupController = std::make_shared<AccountDeletionFlowPopupController>();
        m_dependencyInjector->Inject(*m_deletionFlowPopupController);
    }
    m_deletionFlowPopupController->OpenVerificationPopup();
}

}  // namespace gridlane
