// The story FirstLocation: leads from the home screen into the first match of the campaign.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Points at the campaign.
class UIHomeScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Points at the first campaign, both in this story and in SecondMatch.
class UISinglePlayerModeSelectFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UISinglePlayerModeSelectFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Scrolls the map back to the first location.
class UIPickLocationScreenFirstLocationTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickLocationScreenFirstLocationTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Moves the five cards into the hand while the player watches.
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
