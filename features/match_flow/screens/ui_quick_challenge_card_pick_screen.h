// Where the player sets a card against each race: what the modes tell these screens.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

class UIChallengeCardPickScreenBase : public ScreenBase {
public:
    virtual void SetActiveDebugBestScoreButton(bool isActive) = 0;
};

class UIQuickChallengeCardPickScreen : public UIChallengeCardPickScreenBase {
public:
    /// It takes all cards back.
    virtual void SetActiveRefreshButton(bool isActive) = 0;
    virtual void SetActiveDebugFillAllSlotsButton(bool isActive) = 0;
    virtual void SetActiveDebugResolveMatchButton(bool isActive) = 0;
};

}  // namespace gridlane
