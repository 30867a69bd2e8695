// The story SecondMatch: the match asks for a convertible, which the player finds in a second pack.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// The same for a player who comes back, and whose convertible may have expired meanwhile.
class UIHomeScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine TryClaimSecondMatchPack();
};

/// Points at the first location again.
class UIPickLocationScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickLocationScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Sends the player for more cars, and then to the second match.
class UIPickMatchScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickMatchScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Fills the hand with closed cars, and has the player drag the convertible in.
class UIPickPlayerDeckScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
