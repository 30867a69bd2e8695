// The slot on which the player drops the card for the next race, when cards are picked one race at a time.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "ui/cards/dragging/card_slots.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UIChallengeCardSlot : public UIElement, public IDrop, public IChallengeCardSlot {
    DESCRIBE(UIChallengeCardSlot, UIElement, m_matchEngine)
public:
    void OnDrop(PointerEvent& event) override;

private:
    Use<IMatchEngine> m_matchEngine;
};

}  // namespace gridlane
