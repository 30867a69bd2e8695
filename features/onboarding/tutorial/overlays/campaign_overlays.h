// The way to the first two matches of the campaign: the stories FirstLocation and SecondMatch.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the campaign.
class UIHomeScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// The same for a player who comes back, and whose convertible may have expired meanwhile.
class UIHomeScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine TryClaimSecondMatchPack();
};

/// Points at the first campaign, in both stories.
class UISinglePlayerModeSelectFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UISinglePlayerModeSelectFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Travels back along the map to the first location.
class UIPickLocationScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickLocationScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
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

}  // namespace gridlane
