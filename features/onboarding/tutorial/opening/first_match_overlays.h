// The story FirstMatch: the last boss lends a new player five cars, for a match that can't be lost.
#pragma once

#include "contracts/ui/hand_mode.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Fixer and boss introduce themselves, and the cars are lent.
class UIHomeScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHomeScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void SetUpMatch() const;
};

/// Shows the first drag, and explains why the snow takes only one of the cars.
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

/// Where one card is picked for each race: message i is that of race i, and the sixth the advice for the fourth.
class UIChallengeCardPickScreenFirstMatchTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIChallengeCardPickScreenFirstMatchTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    Routine LetChoose();
};

/// Holds the first race until its message is read.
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
