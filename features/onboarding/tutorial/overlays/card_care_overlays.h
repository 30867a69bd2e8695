// What the stories of the older opening show on the popups of a card, and on the held cards.
#pragma once

#include "features/onboarding/tutorial/tutorial_overlay_base.h"

namespace gridlane {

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

/// The answer to the service completes the story.
class UICardInfoPopupFirstServiceCardTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UICardInfoPopupFirstServiceCardTutorialOverlay, TutorialOverlayBase)
private:
    Routine Script() override;
};

/// Explains the held cards. Before the second match it has the player keep the convertible.
class UIHeldCardsPopupHoldingPoolTutorialOverlay : public TutorialOverlayBase {
    DESCRIBE(UIHeldCardsPopupHoldingPoolTutorialOverlay, TutorialOverlayBase, m_secondMatchCardGuid)
private:
    Routine Script() override;
    void OnHeldCardKept();

    GUID m_secondMatchCardGuid;
};

}  // namespace gridlane
