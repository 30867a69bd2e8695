// The stories FirstUpgradeCard and FirstFuseCard: after a lost match the player gets three free upgrades, and then
// learns how to fuse.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

/// Comforts the player after a lost match, and lets them choose a car to upgrade.
class UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIPickPlayerDeckScreenFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Leads to the car's upgrades and, when those are done, out again.
class UICardInfoPopupFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardInfoPopupFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Has the player make three free upgrades to the engine. Players who found this popup by themselves are greeted first,
/// and their story ends here.
class UICardUpgradePopupFirstUpgradeCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardUpgradePopupFirstUpgradeCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void OnUpgradeAnswered(EnumValue code);

    static constexpr int kMostRefusals = 3;  // after these the player may go, since nothing else can be touched

    int m_numUpgradesPerformed = 0;
    int m_numRefusals = 0;
    bool m_isUpgradingCard = false;
};

/// A mere hint, which disappears as soon as the player does anything about the fuse.
class UICardUpgradePopupFirstFuseCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardUpgradePopupFirstFuseCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
    void OnPlayerActs();
};

}  // namespace gridlane
