/*
 * Lets a tab show a panel while it is open, or open a popup.
 */
#include "ui/lists/tabs/tab_menu_behaviours.h"

#include "engine/core/while_alive.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

void ToggleUITabMenuBehaviour::OnTabEntered(UITabbedMenu&) {
    UIUtils::SetGameObjectActive(m_panel, true);
}

void ToggleUITabMenuBehaviour::OnTabExited(UITabbedMenu&) {
    UIUtils::SetGameObjectActive(m_panel, false);
}

void OpenPopupTabMenuBehaviour::OnTabEntered(UITabbedMenu& menu) {
    // The popup may outlive the menu, so the callback is tied to the menu's life.
    m_screenManager->OpenPopup(m_popupName, {}, nullptr, WhileAlive(&menu, &UITabbedMenu::ReturnToDefaultTab));
}

}  // namespace gridlane
