// The story FirstTimeRaceQuotaExceeded: a hand is too strong for the player's level.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Explains the limit of a hand. Shown again, it goes on where it was.
class UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;

    int m_currentMessageIdx = 0;
};

}  // namespace gridlane
