// The overlays of the festivals' tutorial, one on each screen from the home screen to the first match.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the button for everything that is played alone.
class UIHomeScreenFestivalTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFestivalTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the first festival.
class UISinglePlayerSelectScreenFestivalTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UISinglePlayerSelectScreenFestivalTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Opens the first area. If the screen is still there and the player taps again, the tutorial ends.
class UIFestivalAreaScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIFestivalAreaScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Ends the tutorial, and opens the first match.
class UIFestivalLevelSelectScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIFestivalLevelSelectScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
