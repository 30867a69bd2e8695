// Shows the requirements of a battle for the hand, and whether the player's garage can meet them.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "match/events/event_data.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IPlayerDeckService;

/// Uses the template "ClubBattleRules". If there are more rules than rows, the rest are left out.
class UIClubEventRules : public UIElement {
    DESCRIBE(UIClubEventRules, UIElement, m_maxHQLabel, m_eligibilityRuleLabels, m_eligibilityPassIcons,
             m_bonusPointsLabel, m_playerDeckService)
public:
    void Setup(const EventData& event);

private:
    void ShowRule(size_t row, const std::string& rule, bool isMet);

    Ref<Label> m_maxHQLabel, m_bonusPointsLabel;
    std::vector<Ref<Label>> m_eligibilityRuleLabels;  // each lies in the object of its row
    std::vector<Ref<Image>> m_eligibilityPassIcons;
    Use<IPlayerDeckService> m_playerDeckService;
};

}  // namespace gridlane
