#include "ui/widgets/ui_60_fps_toggle_behaviour.h"

#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(UI60FPSToggleBehaviour)

void UI60FPSToggleBehaviour::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    m_toggle->SetOnSilently(CorvexPlayerPrefs::GetInt("HighFPSMode", 0) == 1);
}

}  // namespace gridlane
