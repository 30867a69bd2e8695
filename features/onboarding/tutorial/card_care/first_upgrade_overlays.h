// The stories FirstUpgradeCard and FirstFuseCard: from a lost match to three free upgrades, and the fuse after them.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Has the player choose a car to upgrade, after a word of comfort for a lost match.
class UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Leads to the upgrades and, once they are done, out again.
class UICardInfoPopupFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardInfoPopupFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Three free steps for the engine. A player who has come here alone is greeted first, and the story ends here.
class UICardUpgradePopupFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardUpgradePopupFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void OnUpgradeAnswered(EnumValue code);

    static constexpr int kMostRefusals = 3;  // then the player, who can touch nothing else, is let go

    int m_numUpgradesPerformed = 0;
    int m_numRefusals = 0;
    bool m_isUpgradingCard = false;
};

/// A mere hint, which goes as soon as the player does anything about the fuse.
class UICardUpgradePopupFirstFuseCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardUpgradePopupFirstFuseCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void OnPlayerActs();
};

}  // namespace gridlane
