// A prize of a rung or of a day, and how often a rung has given it.
#pragma once

#include "features/prizes/ui_pooled_prize_display_entry.h"

namespace gridlane {

class UIGroupCard;

/// The template "LadderPrizes", as large as "CardGrid". Unlike a plain prize display it can also show a car that is
/// yet to be drawn from a group.
class UILadderPrizes : public UIElement {
    DESCRIBE(UILadderPrizes, UIElement, m_prizeDisplay, m_cardGroup)
public:
    /// Null shows nothing.
    void DisplayPrize(const EventPrizeData* prize);

private:
    Ref<UIPrizeDisplay> m_prizeDisplay;
    Ref<UIGroupCard> m_cardGroup;
};

/// "1/3" on a prize that can be won three times, and a tick on one that is used up.
class UILadderPrizeClaimedAndRemaingPanel : public Component, public IPrizeClaimsPanel {
    DESCRIBE(UILadderPrizeClaimedAndRemaingPanel, Component, m_claimedPanel, m_claimDetailsTextPanel, m_claimDetailText)
public:
    void Setup(int maxClaims, int timesWon) override;

private:
    Ref<SceneObject> m_claimedPanel, m_claimDetailsTextPanel;
    Ref<Label> m_claimDetailText;
};

}  // namespace gridlane
