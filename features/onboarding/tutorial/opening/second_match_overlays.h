// The story SecondMatch: the match requires a convertible, which the player finds in a second pack.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// For a player who returns to the game in the middle of the story.
class UIHomeScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the first location once more.
class UIPickLocationScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickLocationScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Sends the player to get more cars, and then into the second match.
class UIPickMatchScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickMatchScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Fills the hand with cars that have a roof, and lets the player drag the convertible into it.
class UIPickPlayerDeckScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
