// What a battle asks of a hand, and whether the player's garage has it.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "match/events/event_data.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IPlayerDeckService;

/// The template "ClubBattleRules". Rules beyond its rows are left out.
class UIClubEventRules : public UIElement {
    DESCRIBE(UIClubEventRules, UIElement, m_maxHQLabel, m_eligibilityRuleLabels, m_eligibilityPassIcons,
             m_bonusPointsLabel, m_playerDeckService)
public:
    void Setup(const EventData& event);

private:
    void ShowRule(size_t row, const std::string& rule, bool isMet);

    Ref<Label> m_maxHQLabel, m_bonusPointsLabel;
    std::vector<Ref<Label>> m_eligibilityRuleLabels;  // the object above each is its row
    std::vector<Ref<Image>> m_eligibilityPassIcons;
    Use<IPlayerDeckService> m_playerDeckService;
};

}  // namespace gridlane
