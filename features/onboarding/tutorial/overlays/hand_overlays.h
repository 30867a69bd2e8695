// What the stories of the older opening show on the hand screen.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Carries the five cards into the hand.
class UIPickPlayerDeckScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine Carry(std::shared_ptr<CardRecord> card, Ref<SceneObject> from, int slot);

    float m_draggableCardMoveDelay = 0.1f;  // seconds
    float m_draggableCardMoveToHandTime = 0.35f;
    float m_draggableCardDropDelay = 0.15f;
};

/// Fills the hand with closed cars, and has the player drag the convertible in.
class UIPickPlayerDeckScreenSecondMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenSecondMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the held cars.
class UIPickPlayerDeckScreenHoldingPoolTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenHoldingPoolTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Has the player choose a car to upgrade, after a word of comfort for a lost match.
class UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the first car that needs a service.
class UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstServiceCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Explains the limit of a hand. Shown again, it goes on where it was.
class UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstTimeRaceQuotaExceededTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;

    int m_currentMessageIdx = 0;
};

}  // namespace gridlane
