/*
 * Hands itself to the controller given as the parameter, which sets the picture, the text and the
 * callback. OnClicked does no more than pass the popup to that callback, so closing it is left to
 * the receiver.
 */
#include "features/onboarding/guides/character_message_popup.h"

#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(CharacterMessagePopup)

void CharacterMessagePopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<CharacterMessagePopup>>()) {
        controller->RefreshUI(*this);
    }
}

void CharacterMessagePopup::SetupCharacterImage(const std::string& path, ScreenImageFlags flags) {
    m_fixerImage->Setup(path, flags);
}

void CharacterMessagePopup::OnClicked() {
    if (m_onClickCallback) {
        m_onClickCallback(*this);
    }
}

}  // namespace gridlane
