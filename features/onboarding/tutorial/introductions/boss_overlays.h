// Each location's boss greets the player on the list of its matches, and takes leave once beaten.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// After the first boss the fixer has a word, and in the older opening points at the first match.
class UIPickMatchScreenLocationBossTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickMatchScreenLocationBossTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine Greet();
};

/// The boss's car is handed over afterwards.
class UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeExitMatchScreenLocationBossBeatenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
