/*
 * Wires the two buttons and lets the controller that comes as the parameter fill in the popup. One
 * button opens the configured page, the other runs the callback that was set from outside.
 */
#include "features/home/popups/account_deletion_confirmation_popup.h"

#include "engine/program/desktop.h"

namespace gridlane {

DESCRIBED(UIAccountDeletionConfirmationPopup)

void UIAccountDeletionConfirmationPopup::AwakeCallback() {
    PopupBase::AwakeCallback();
    m_requestDataDeletionButton->clicked.Add(this,
                                             &UIAccountDeletionConfirmationPopup::OnRequestDataDeletionButtonClicked);
    m_rebootGameButton->clicked.Add(this, &UIAccountDeletionConfirmationPopup::OnRebootGameButtonClicked);
}

void UIAccountDeletionConfirmationPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // A parameter of another type leaves the content as it was.
    if (auto* controller = parameter.As<IUIGenericPopupController<UIAccountDeletionConfirmationPopup>>()) {
        controller->RefreshUI(*this);
    }
}

void UIAccountDeletionConfirmationPopup::OnRequestDataDeletionButtonClicked() {
    Desktop::Open(m_dataDeletionPage);
}

void UIAccountDeletionConfirmationPopup::OnRebootGameButtonClicked() {
    // Calling an empty std::function throws, so a click without a callback does nothing.
    if (m_onRebootGameButtonClicked) {
        m_onRebootGameButtonClicked();
    }
}

}  // namespace gridlane
