/*
 * Binds two event codes, which are fields and so can differ per instance, to switching the spinner
 * object on and off.
 */
#include "features/clubs/map_screen/ui_clubs_loading_spinner_icon.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIClubsLoadingSpinnerIcon)

void UIClubsLoadingSpinnerIcon::AwakeCallback() {
    Listen({EnumValue(m_showLoadingIconEventCode)}, &UIClubsLoadingSpinnerIcon::OnShow).SetKeep(true);
    Listen({EnumValue(m_hideLoadingIconEventCode)}, &UIClubsLoadingSpinnerIcon::OnHide).SetKeep(true);
}

}  // namespace gridlane
