// The story EventsOnboarding: leads from the home screen into an event, the open one that ends first.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the events.
class UIHomeScreenEventTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenEventTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the event. If there is none that the player can enter, the story ends here.
class UIEventSelectScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventSelectScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Explains the prizes, a prize car and the rules, and then presses the play button.
class UIEventScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;

    GUID m_prizeCardGuid{"36593190-1cf7-4be9-83d7-43211e24bdcd"};
    bool m_isPrizeCardClosed = false;
};

/// Shown on the popup of that prize car.
class UIEventPrizePopupTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIEventPrizePopupTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
