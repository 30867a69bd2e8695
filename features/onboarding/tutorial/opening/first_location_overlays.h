// The story FirstLocation: from home into the first match of the campaign.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the campaign.
class UIHomeScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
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

}  // namespace gridlane
