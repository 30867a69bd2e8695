/*
 * Passes the button's own return code to the callback, if one is set.
 */
#include "features/card_care/upgrade/ui_max_upgrades_button.h"

namespace gridlane {

DESCRIBED(UIMaxUpgradesButton)

void UIMaxUpgradesButton::OnClicked() {
    if (m_buttonCallBack) {
        m_buttonCallBack(m_returnCode);
    }
}

}  // namespace gridlane
