// How the player gets the two packs of the older opening, in the stories FirstHand and SecondMatch.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the store.
class UIHomeScreenFirstHandTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstHandTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the story's pack, the first in the row. The story FirstHand ends when its pack has been opened.
class UICardPackStoreScreenTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardPackStoreScreenTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void OnCardPackClosed() { m_isPackClosed = true; }

    bool m_isPackClosed = false;
};

}  // namespace gridlane
