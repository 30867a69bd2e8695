// The boss of each location greets the player on the list of its matches, and says goodbye when beaten.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// After the first boss the fixer speaks as well, and in the older opening points at the first match.
class UIPickMatchScreenLocationBossTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickMatchScreenLocationBossTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine Greet();
};

/// The boss says goodbye. The player then gets the boss's car.
class UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
