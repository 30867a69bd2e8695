#include "features/clubs/map_screen/ui_clubs_loading_spinner_icon.h"

#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(UIClubsLoadingSpinnerIcon)

void UIClubsLoadingSpinnerIcon::AwakeCallback() {
    Listen({m_showLoadingIconEventCode}, &UIClubsLoadingSpinnerIcon::OnShow).SetKeep(true);
    Listen({m_hideLoadingIconEventCode}, &UIClubsLoadingSpinnerIcon::OnHide).SetKeep(true);
}

}  // namespace gridlane
