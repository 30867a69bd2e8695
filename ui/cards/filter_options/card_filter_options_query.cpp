/*
 * Narrows a card grid by groups of cards: the requirements that are switched on become a list of
 * groups, which is applied to the cards the base class supplies. It also gives the names of these
 * groups for display and reads the requirements of the current selection from the match engine.
 */
#include "ui/cards/filter_options/card_filter_options_query.h"

#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "contracts/match/i_match_engine.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility_utils.h"

namespace gridlane {

namespace {

const CardGroupData* GroupOf(const CardFilterOptionsQueryBase::GroupData& requirement) {
    // The result is null both for a requirement of another kind and for a null group, so callers
    // need only one check.
    const auto* group = std::get_if<const CardGroupData*>(&requirement);
    return group ? *group : nullptr;
}

}  // namespace

CardRecordList CardFilterOptionsQuery::GetEligibilityCriteriaFilteredCardRecordsList() const {
    std::vector<const CardGroupData*> groups;
    // The list keeps one entry per switched-on requirement, including a null for one that isn't a
    // group.
    std::ranges::transform(m_switchedOn, std::back_inserter(groups), GroupOf);
    return CardRecordUtils::GetCardsUsingCardGroupDatas(UnfilteredCards(), groups);
}

CardFilterOptionsQuery::DisplayNames CardFilterOptionsQuery::GetDisplayNames(const GroupData& requirement) const {
    return {.labels = {""}, .values = {GetDisplayName(requirement)}};
}

std::string CardFilterOptionsQuery::GetDisplayName(const GroupData& requirement) const {
    const CardGroupData* group = GroupOf(requirement);
    return group ? group->DisplayName() : "";
}

std::vector<CardFilterOptionsQuery::Requirement> CardFilterOptionsQuery::RequirementsOfSelection(
    const IMatchEngine& matchEngine) const {
    // The pointer returned here may be a temporary, but it lives until RequirementsOf has built
    // its own list. A null group gives an empty list.
    return RequirementsOf(MatchEligibilityUtils::SelectedRequirements(matchEngine).get());
}

}  // namespace gridlane
