/*
 * Lets the controller in the parameter fill the popup once PopupBase has refreshed; the controller
 * isn't kept, so nothing is updated between refreshes.
 */
#include "features/ladders/popups/ui_ladder_boss_popup.h"

#include "ui/framework/ui_controllers.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UILadderBossPopup)

void UILadderBossPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIGenericPopupController<UILadderBossPopup>>()) {
        controller->RefreshUI(*this);
    }
}

void UILadderBossPopup::SetCharacterImage(const std::string& imageName) {
    m_bossImage->Setup(imageName, ScreenImageFlags::Tutorial);
}

}  // namespace gridlane
