// Where the player chooses a ladder.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

/// Its parameter fills it, as an IUIScreenController of itself, and its grid.
class UIChallengeSelectScreen : public ScreenBase {
    DESCRIBE(UIChallengeSelectScreen, ScreenBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
