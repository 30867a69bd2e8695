/*
 * Decides whether a race has earned extra points and raises the player's score by them. Both
 * factories pair a group of cars with a percentage, and a null group means no bonus. ApplyTo
 * changes the result in place and keeps no mark of it, so a second call on the same result would
 * multiply the score again.
 */
#include "match/engine/match_bonus.h"

#include <cmath>

#include "cards/filters/card_group.h"
#include "engine/core/format.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/events/event_gl.h"
#include "match/results/challenge_result.h"

namespace gridlane {

MatchBonus MatchBonus::Of(const EventGL& event, ICardFilteringManager* filtering) {
    // The filtering manager is used only if the event has flexible criteria and a manager was
    // passed; otherwise the group comes from the design table.
    std::shared_ptr<MatchEligibilityGroup> group =
        event.m_eventData.m_bonusFlexibleCriteria && filtering
            ? MatchEligibilityUtils::CreateMatchBonusEligibilityGroup(event, *filtering)
            : MatchEligibilityUtils::CreateMatchBonusEligibilityGroup(event, *DesignTable<CardGroupList>());
    return {group ? group->GetEligiblity(0) : nullptr, event.m_eventData.m_bonusPointMultiplier};
}

MatchBonus MatchBonus::OfGroup(const GUID& cardGroup, int percent) {
    const CardGroupData* group = DesignTable<CardGroupList>()->GetEntryByGuid(cardGroup);
    return {group ? std::make_shared<CardGroupMatchEligibility>(cardGroup, group, 1) : nullptr, percent};
}

bool MatchBonus::IsEarnedBy(const ChallengeResult& result) const {
    return cars && result.m_winner == ChallengeWinner::Car1 && !result.m_car2Stats.m_DNF &&
           cars->Admits(result.PlayerCardRecord());
}

bool MatchBonus::ApplyTo(ChallengeResult& result) const {
    if (!IsEarnedBy(result)) {
        return false;
    }
    int& score = result.m_car1Stats.m_score;
    // Fractions are dropped: at 125 percent a score of 101 becomes 126.25 and then 126.
    score = RoundToInt(std::floor(Multiplier() * static_cast<float>(score)));
    return true;
}

}  // namespace gridlane
