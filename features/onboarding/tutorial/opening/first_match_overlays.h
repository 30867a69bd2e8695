// The story FirstMatch: the last boss of the campaign lends a new player five cars, for a match that can't be lost.
#pragma once

#include "contracts/ui/hand_mode.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// The fixer and the boss introduce themselves, and the player gets the lent cars.
class UIHomeScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void SetUpMatch() const;
};

/// Shows how to drag a card to a race, and explains why only one of the cars can cope with the snow.
class UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIQuickChallengeCardPickScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
public:
    void OnWillTransitionIn() override;

private:
    Routine Script() override;
    Routine WatchOtherCards();
    Ref<SceneObject> QuickestCard() const;
    void OnHandSetMode(HandMode mode);
};

/// For the screen that asks for one card at a time. Message i goes with race i; the sixth is advice for the fourth.
class UIChallengeCardPickScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeCardPickScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine LetChoose();
};

/// The first race doesn't start until the player has read the message.
class UIRaceScenarioScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIRaceScenarioScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Explains the score after the first race.
class UIChallengeResultsScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeResultsScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// The boss takes the cars back.
class UIChallengeExitMatchScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeExitMatchScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

}  // namespace gridlane
