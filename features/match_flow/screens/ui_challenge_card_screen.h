// The two cards of a race, large, behind its result: what the modes tell this screen.
#pragma once

#include "contracts/match/race_types.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// Refreshed with an IUIScreenController of itself, it lets that one fill it.
class UIChallengeCardScreen : public ScreenBase {
public:
    /// Just these figures light up, the first as the most important.
    virtual void SetPlayerCardHighlights(const std::vector<HintType>& hints) = 0;
    virtual void SetOpponentCardHighlights(const std::vector<HintType>& hints) = 0;
    virtual void EnablePlayerWinFX(bool isEnabled) = 0;
    virtual void EnableOpponentWinFX(bool isEnabled) = 0;
};

}  // namespace gridlane
