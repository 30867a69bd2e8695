// The story FirstServiceCard: the first tired car is serviced free of charge.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the first car that needs a service.
class UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void EndUntold();
};

/// Completes the story when the server has answered the request for the service.
class UICardInfoPopupFirstServiceCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardInfoPopupFirstServiceCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
