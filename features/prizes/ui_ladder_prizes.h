// The prize of a ladder's rung or of a day, and how often a rung has given its prize already.
#pragma once

#include "engine/ui/label.h"
#include "match/prizes/prize_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIGroupCard;
class UIPrizeDisplay;

/// Made from the template "LadderPrizes", which is as large as "CardGrid". Unlike a plain prize display it can also
/// show a car that is yet to be drawn from a group.
class UILadderPrizes : public UIElement {
    DESCRIBE(UILadderPrizes, UIElement, m_prizeDisplay, m_cardGroup)
public:
    /// Without a prize (null) nothing is shown.
    void DisplayPrize(const EventPrizeData* prize);

private:
    Ref<UIPrizeDisplay> m_prizeDisplay;
    Ref<UIGroupCard> m_cardGroup;
};

/// Shows "1/3" on a prize that can be won three times, and a tick once it can't be won any more.
class UILadderPrizeClaimedAndRemaingPanel : public Component {
    DESCRIBE(UILadderPrizeClaimedAndRemaingPanel, Component, m_claimedPanel, m_claimDetailsTextPanel, m_claimDetailText)
public:
    void Setup(int maxClaims, int timesWon);

private:
    Ref<SceneObject> m_claimedPanel, m_claimDetailsTextPanel;
    Ref<Label> m_claimDetailText;
};

}  // namespace gridlane
