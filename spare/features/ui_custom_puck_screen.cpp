/*
 * Hides the top and bottom bars whenever the content is refreshed, after the base class has done
 * its part.
 */
#include "spare/features/ui_custom_puck_screen.h"

#include "contracts/ui/ui_event_code.h"

namespace gridlane {

DESCRIBED(UICustomPuckScreen)

void UICustomPuckScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::BottomBar_Hide);
}

}  // namespace gridlane
