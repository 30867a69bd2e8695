// The story EventsOnboarding: from home into the open event that ends first.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the events.
class UIHomeScreenEventTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenEventTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Without an event that the player can enter, the story ends here.
class UIEventSelectScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventSelectScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Prizes, a prize car and the rules; then it presses play.
class UIEventScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;

    GUID m_prizeCardGuid{"36593190-1cf7-4be9-83d7-43211e24bdcd"};
    bool m_isPrizeCardClosed = false;
};

/// On the popup of that prize car.
class UIEventPrizePopupTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventPrizePopupTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
