/*
 * Passes refreshes and frame updates to the controller that came with the parameter, and closes
 * the popup when the attempts are back.
 */
#include "features/ladders/popups/ui_challenge_attempts_buy_confirmation_popup.h"

#include "contracts/game/game_event_code.h"

namespace gridlane {

DESCRIBED(UIChallengeAttemptsBuyConfirmationPopup)

void UIChallengeAttemptsBuyConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIChallengeAttemptsBuyConfirmationPopupController>()) {
        m_controller = controller;
        controller->OnRefreshContent(*this);
    }
}

void UIChallengeAttemptsBuyConfirmationPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // OnAttemptsRefreshed closes the popup, so the player isn't left with an offer to buy attempts
    // that have already come back.
    Listen({GameEventCode::Ladder_AttemptsRefreshed}, &UIChallengeAttemptsBuyConfirmationPopup::OnAttemptsRefreshed);
}

void UIChallengeAttemptsBuyConfirmationPopup::UpdateCallback() {
    PopupBase::UpdateCallback();
    if (m_controller) {
        m_controller->UpdateCallback(*this);
    }
}

}  // namespace gridlane
