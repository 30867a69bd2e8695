// The screen on which the player chooses a ladder.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

/// Its parameter must be an IUIScreenController for this screen. It fills the screen and the grid.
class UIChallengeSelectScreen : public ScreenBase {
    DESCRIBE(UIChallengeSelectScreen, ScreenBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
