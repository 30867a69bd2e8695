// The story of the festivals: an overlay on each screen from home to the first match.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the single-player modes.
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

/// Opens the first area. Should it still be there for another tap, that ends the story.
class UIFestivalAreaScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIFestivalAreaScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Ends the story and opens the first match.
class UIFestivalLevelSelectScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIFestivalLevelSelectScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
