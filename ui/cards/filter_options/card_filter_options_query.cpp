#include "ui/cards/filter_options/card_filter_options_query.h"

#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "contracts/match/i_match_engine.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

namespace {

const CardGroupData* GroupOf(const CardFilterOptionsQueryBase::GroupData& requirement) {
    const auto* group = std::get_if<const CardGroupData*>(&requirement);
    return group ? *group : nullptr;
}

}  // namespace

CardFilterOptionsQuery::CardFilterOptionsQuery(const MatchEligibilityGroup* requirements,
                                               ICardFilteringManager& cardFilteringManager, const CardList& cardList)
    : CardFilterOptionsQuery(cardFilteringManager, cardList) {
    m_requirements = RequirementsOf(requirements);
    std::erase_if(m_requirements, [](const Requirement& requirement) { return !GroupOf(requirement.data); });
    for (const Requirement& requirement : m_requirements) {
        AddEligibilityCriteriaGroup(requirement.data);
    }
}

CardRecordList CardFilterOptionsQuery::GetEligibilityCriteriaFilteredCardRecordsList() const {
    return CardRecordUtils::GetCardsUsingCardGroupDatas(UnfilteredCards(), m_eligibilityCriterias);
}

bool CardFilterOptionsQuery::HasEligibilityCriteriaGroup(const GroupData& requirement) const {
    return std::ranges::count(m_eligibilityCriterias, GroupOf(requirement)) > 0;
}

void CardFilterOptionsQuery::AddEligibilityCriteriaGroup(const GroupData& requirement) {
    if (GroupOf(requirement) && !HasEligibilityCriteriaGroup(requirement)) {
        m_eligibilityCriterias.push_back(GroupOf(requirement));
    }
}

void CardFilterOptionsQuery::RemoveEligibilityCriteriaGroup(const GroupData& requirement) {
    std::erase(m_eligibilityCriterias, GroupOf(requirement));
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
    return RequirementsOf(MatchEligibilityUtils::SelectedRequirements(matchEngine).get());
}

}  // namespace gridlane
