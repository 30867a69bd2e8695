/*
 * Switches the toggle on at each content refresh only if the target frame rate is exactly 60.
 */
#include "ui/widgets/ui_60_fps_toggle_behaviour.h"

#include "engine/program/program.h"

namespace gridlane {

DESCRIBED(UI60FPSToggleBehaviour)

void UI60FPSToggleBehaviour::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    m_toggle->SetOnSilently(Program::TargetFrameRate() == 60);
}

}  // namespace gridlane
