/*
 * Fills in two steps for the base class: which card groups of a ladder serve as rules, and how
 * many cards fit one rule.
 */
#include "spare/features/ladder_card_group_results_cache.h"

#include "cards/card_record_utils.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

auto LadderCardGroupResultsCache::RulesOf(const LadderData& ladder) const -> std::vector<Rule> {
    std::vector<Rule> rules;
    // Groups that the list doesn't know are dropped here, because Count looks each rule up again
    // and passes the entry on unchecked.
    std::ranges::copy_if(ladder.m_zoneEligibilityCardGroups, std::back_inserter(rules),
                         [this](const GUID& group) { return m_cardGroupList.GetEntryByGuid(group) != nullptr; });
    return rules;
}

int LadderCardGroupResultsCache::Count(const Rule& rule, const CardRecordList& cards) const {
    const CardGroupData* group = m_cardGroupList.GetEntryByGuid(std::get<GUID>(rule));
    return static_cast<int>(CardRecordUtils::GetCardsUsingCardGroupData(cards, group).size());
}

}  // namespace gridlane
