/*
 * Ties an icon to the controller that fills it. Setup remembers the controller and lets it refresh
 * the icon, and a click passes that same controller to the callback.
 */
#include "spare/features/ui_player_icon.h"

#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIPlayerIcon)
DESCRIBED(UIPlayerIconAllInfo)
DESCRIBED(UIPlayerIconGrid)
DESCRIBED(UIPlayerIconGridEntry)

void UIPlayerIcon::Setup(Controller* controller) {
    // Stored even when null, which drops the old controller but leaves the picture.
    m_controller = controller;
    if (controller) {
        controller->RefreshUI(*this);
    }
}

void UIPlayerIcon::OnClick() {
    if (m_onClickCallback) {
        m_onClickCallback(m_controller.Get());
    }
}

void UIPlayerIconAllInfo::SetName(const std::string& name) {
    UIUtils::SetText(m_nameText, name);
}

void UIPlayerIconAllInfo::SetDescription(const std::string& description) {
    UIUtils::SetText(m_descriptionText, description);
}

}  // namespace gridlane
