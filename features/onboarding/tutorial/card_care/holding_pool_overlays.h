// The story HoldingPool: shows where won cars wait, and how to keep one.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the held cars.
class UIPickPlayerDeckScreenHoldingPoolTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenHoldingPoolTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Explains the held cards. Before the second match, it also has the player keep the convertible.
class UIHeldCardsPopupHoldingPoolTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHeldCardsPopupHoldingPoolTutorialOverlay, TutorialOverlayBase, m_secondMatchCardGuid)
public:
    void OnWillTransitionIn() override;

private:
    Routine Script() override;
    void OnHeldCardKept();

    GUID m_secondMatchCardGuid;
};

}  // namespace gridlane
