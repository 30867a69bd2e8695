/*
 * The popup keeps no texts of its own: on a refresh it hands itself to the controller in the
 * parameter, which writes header and message into its labels.
 */
#include "ui/cards/decorations/ui_card_messaging_popup.h"

namespace gridlane {

DESCRIBED(UICardMessagingPopup)

void UICardMessagingPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<UICardMessagingPopup>>()) {
        controller->RefreshUI(*this);
    }
}

void UICardMessagingPopupController::RefreshUI(UICardMessagingPopup& popup) {
    popup.SetHeaderText(m_headerString);
    popup.SetMessageText(m_messageString);
}

}  // namespace gridlane
