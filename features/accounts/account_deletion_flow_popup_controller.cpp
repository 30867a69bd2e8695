/*
 * Leads the player from a code they must type to the deleted account. The controller passes itself
 * to both popups, whose contents the two RefreshUI overloads fill in. A right code sends the
 * request; success opens the confirmation popup, and when that is gone a new player begins. A
 * wrong code leaves the popup open for another try.
 */
#include "features/accounts/account_deletion_flow_popup_controller.h"

#include "contracts/game/game_event_code.h"
#include "contracts/network/outcome.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/splash.h"
#include "engine/core/while_alive.h"
#include "engine/program/random.h"
#include "engine/view/window.h"
#include "features/home/popups/account_deletion_confirmation_popup.h"
#include "features/home/popups/input_code_popup.h"
#include "foundation/events/event_router.h"
#include "network/corvex_backend.h"
#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(AccountDeletionFlowPopupController)

static constexpr char kEndpoint[] = "api/game/deleteuser";

// The number is padded with zeros to the code's length, so 7 becomes 0007 if the length is 4. It
// is compared as text, so the player must type the zeros too. The code is drawn once for each
// controller.
AccountDeletionFlowPopupController::AccountDeletionFlowPopupController()
    : m_code(fmt::format("{:0{}}", Random::Range(0, 10000), kCodeLength)) {}

void AccountDeletionFlowPopupController::OpenVerificationPopup() {
    m_screenManager->Open<UIInputCodePopup>(this);
}

// Texts and input are reset here, so nothing of an earlier try is seen when the popup is filled in
// again.
void AccountDeletionFlowPopupController::RefreshUI(UIInputCodePopup& popup) {
    popup.ClearInput();
    popup.SetCodeToEnterText(m_code);
    popup.ShowCodeSuccessText(false);
    popup.ShowCodeIncorrectText(false, "");
    popup.SetOnConfirmButtonClickedCallback(
        [self = Use(this)](UIInputCodePopup& clicked) { self->OnConfirmClicked(clicked); });
    // Cancelling only closes the popup; no request has been sent by then.
    popup.SetOnCancelButtonClickedCallback(
        [screens = m_screenManager](UIInputCodePopup& clicked) { screens->ClosePopup(clicked); });
}

void AccountDeletionFlowPopupController::OnConfirmClicked(UIInputCodePopup& popup) {
    bool isRight = popup.GetInputCode() == m_code;
    popup.ShowCodeSuccessText(isRight);
    popup.ShowCodeIncorrectText(!isRight,
                                m_localisationService->Localise("ACCOUNT_DISASSOCIATION_FAILURE_HEADER_ANDROID"));
    if (isRight) {
        m_screenManager->ClosePopup(popup);
        DeleteAccount();
    } else {
        Haptics::Play(HapticFeedback::HeavyImpact);
        popup.ClearInput();
    }
}

void AccountDeletionFlowPopupController::DeleteAccount() {
    // The start is reported before the request is made, and each callback below reports how it
    // ended, under the same endpoint.
    Route(GameEventCode::Network_RequestStarted, kEndpoint);
    CorvexBackend::Get()->DeleteAccount(
        [self = Use(this)](const std::string&) { self->OnAccountDeleted(); },
        [self = Use(this)](int statusCode, const std::string&) { self->OnFailed(statusCode); });
}

void AccountDeletionFlowPopupController::OnFailed(int statusCode) {
    Route(GameEventCode::Network_RequestFailed, kEndpoint);
    if (!WasDropped(statusCode)) {  // otherwise the player is told why
        m_screenManager->ShowMessage(m_localisationService->Localise("ACCOUNT_DELETION_FAILED"));
    }
}

void AccountDeletionFlowPopupController::OnAccountDeleted() {
    Route(GameEventCode::Network_RequestSucceeded, kEndpoint);
    m_analyticsService->SendAnalytic("AccountDeletion.Success");
    // In whatever way the popup closes, the player can't go on with the deleted account.
    OpenPopupUntilGone(TemplateNameOf<UIAccountDeletionConfirmationPopup>(), this,
                       [newPlayer = m_newPlayer, screens = m_screenManager] {
                           // The new player begins before the splash screen opens. The function
                           // holds its own copies of the two services and doesn't use the
                           // controller.
                           newPlayer->Begin();
                           ShowSplash(*screens);
                       });
}

void AccountDeletionFlowPopupController::RefreshUI(UIAccountDeletionConfirmationPopup& popup) {
    // The id is read while the popup is being filled in, before the new player begins. It replaces
    // what the player had in the clipboard.
    Window::SetClipboard(CorvexBackend::Get()->UserId());  // for who wants to note which account it was
    // The button does no more than close the popup; the new beginning follows from the function
    // given to OpenPopupUntilGone.
    popup.SetOnRebootGameClickedCallback(WhileAlive(&popup, &PopupBase::ClosePopup));
}

}  // namespace gridlane
