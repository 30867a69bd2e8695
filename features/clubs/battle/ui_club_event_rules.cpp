/*
 * Lists what a battle demands of the hand and marks each demand as met or unmet by the cards that
 * the player keeps. Setup can be called again for another battle: it hides all rows, puts a
 * default into the first and then overwrites that with the real rules. The line for bonus points
 * depends on a card group of its own and is hidden without one.
 */
#include "features/clubs/battle/ui_club_event_rules.h"

#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "engine/scene/scene_object.h"
#include "engine/view/look.h"
#include "features/clubs/club_looks.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIClubEventRules)

void UIClubEventRules::Setup(const EventData& event) {
    m_maxHQLabel->SetText(Format("{{ {0}", event.m_maxHandRQ));
    for (const Ref<Label>& label : m_eligibilityRuleLabels) {
        label->Owner().Parent()->SetActive(false);
    }
    // The ids, the counts and the labels are read with the same index, so the shortest list sets
    // the limit: 3 groups, 2 counts and 4 labels give 2 rules.
    size_t rules = std::min({event.m_eligibilityCardGroupIds.size(), event.m_eligibilityCardsRequired.size(),
                             m_eligibilityRuleLabels.size()});
    std::string openMatch = Localisation::Localise("ENTRANCE_RULE_OPEN_MATCH");
    // Stays if no rule is shown below. Otherwise the first rule replaces it, since the rows start
    // again at 0.
    ShowRule(0, openMatch, true);
    for (size_t i = 0, row = 0; i < rules; ++i) {
        const CardGroupData* group = event.EligibilityCardGroupData(i);
        // A skipped rule doesn't advance the row, so no gap appears: with needed counts of 0 and
        // 2, the second rule lands in row 0.
        if (int needed = event.m_eligibilityCardsRequired[i]; group && needed > 0) {
            CardRecordList owned = CardRecordUtils::GetCardsUsingCardGroupData(m_playerDeckService->KeptCards(), group);
            // A group without filters names no particular cards, so the text for an open match
            // replaces its name. The number of cards still decides whether it is met.
            bool isOpen = group->GetCardRecordFilterParams().empty();
            ShowRule(row++, isOpen ? openMatch : Format("{0} x{1}", group->DisplayName(), needed),
                     std::ssize(owned) >= needed);
        }
    }

    const CardGroupData* bonus = Game::CardGroupList()->GetEntryByGuid(event.m_bonusPointRequirement);
    m_bonusPointsLabel->Owner().Parent()->SetActive(bonus != nullptr);
    if (bonus) {
        m_bonusPointsLabel->SetText(
            Localisation::LocaliseFormat("CLUB_BONUS", bonus->DisplayName(), event.GetEventBonusMultiplierAsString()));
    }
}

void UIClubEventRules::ShowRule(size_t row, const std::string& rule, bool isMet) {
    m_eligibilityRuleLabels[row]->Owner().Parent()->SetActive(true);
    m_eligibilityRuleLabels[row]->SetText(rule);
    club_looks::ShowPicture(*m_eligibilityPassIcons[row], isMet ? "clubs/SignMet" : "clubs/SignUnmet");
    m_eligibilityPassIcons[row]->SetColor(isMet ? Look::kGood : Look::kBad);
}

}  // namespace gridlane
