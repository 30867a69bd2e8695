/*
 * Lets the controller in the parameter fill the screen before ScreenBase refreshes; a parameter of
 * another type skips that step.
 */
#include "features/ladders/lists/ui_challenge_select_screen.h"

#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UIChallengeSelectScreen)

void UIChallengeSelectScreen::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIScreenController<UIChallengeSelectScreen>>()) {
        controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

}  // namespace gridlane
