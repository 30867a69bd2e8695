// The story FirstTimeRaceQuotaExceeded: the player has picked a hand that is too strong for their level.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Explains the limit. When it is shown again, it goes on with the message at which it had stopped.
class UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;

    int m_currentMessageIdx = 0;
};

}  // namespace gridlane
