#include "ui/cards/filter_options/card_filter_options_query_flexible_criteria.h"

#include "cards/query/filter_group_tree_node.h"
#include "contracts/match/i_match_engine.h"
#include "foundation/text/replace.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

namespace {

/// A query that isn't longer than this has only one term.
constexpr size_t kOnlyFuseQueryMaxLength = 14;

std::string QueryOf(const CardFilterOptionsQueryBase::GroupData& requirement) {
    const auto* query = std::get_if<std::string>(&requirement);
    return query ? *query : "";
}

std::string ZeroFuseConditon(const CardFilterOptionsQueryBase::GroupData& requirement) {
    std::string query = QueryOf(requirement);
    return query.size() > kOnlyFuseQueryMaxLength ? ReplaceAll(query, R"("fuse")", R"("ignorefuse")") : query;
}

std::shared_ptr<FlexibleCriteriaData> SelectedCriteria(const IMatchEngine& matchEngine) {
    if (std::shared_ptr<EventGL> event = matchEngine.SelectedEvent()) {
        return event->m_eventData.m_flexibleCriteria;
    }
    std::shared_ptr<LadderGL> ladder = matchEngine.SelectedLadder();
    return ladder ? ladder->GetZoneFlexibleCriteria(ladder->CurrentZoneIndex()) : nullptr;
}

}  // namespace

CardFilterOptionsQueryFlexibleCriteria::CardFilterOptionsQueryFlexibleCriteria(
    const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager, const CardList& cardList)
    : CardFilterOptionsQueryFlexibleCriteria(cardFilteringManager, cardList) {
    m_requirements = RequirementsOf(requirements);
    for (const Requirement& requirement : m_requirements) {
        AddEligibilityCriteriaGroup(requirement.data);
    }
}

CardRecordList CardFilterOptionsQueryFlexibleCriteria::GetEligibilityCriteriaFilteredCardRecordsList() const {
    CardRecordList cards = UnfilteredCards();
    for (const std::string& criterion : m_flexibleCriteria) {
        cards = m_cardFilteringManager->ApplyQueryCardRecordList(criterion, cards).value_or(CardRecordList());
    }
    return cards;
}

bool CardFilterOptionsQueryFlexibleCriteria::HasEligibilityCriteriaGroup(const GroupData& requirement) const {
    return std::ranges::count(m_flexibleCriteria, ZeroFuseConditon(requirement)) > 0;
}

void CardFilterOptionsQueryFlexibleCriteria::AddEligibilityCriteriaGroup(const GroupData& requirement) {
    if (!QueryOf(requirement).empty() && !HasEligibilityCriteriaGroup(requirement)) {
        m_flexibleCriteria.push_back(ZeroFuseConditon(requirement));
    }
}

void CardFilterOptionsQueryFlexibleCriteria::RemoveEligibilityCriteriaGroup(const GroupData& requirement) {
    std::erase(m_flexibleCriteria, ZeroFuseConditon(requirement));
}

CardFilterOptionsQueryBase::DisplayNames CardFilterOptionsQueryFlexibleCriteria::GetDisplayNames(
    const GroupData& requirement) const {
    DisplayNames names;
    if (auto groups = m_cardFilteringManager->GetLocalisedFilterGroups(QueryOf(requirement))) {
        for (const FilterGroupNodeData& row : groups->Rows()) {
            names.labels.push_back(row.FilterGroupType);
            names.values.push_back(row.FilterGroupValue);
        }
    }
    return names;
}

std::string CardFilterOptionsQueryFlexibleCriteria::GetDisplayName(const GroupData& requirement) const {
    return m_cardFilteringManager->GetLocalisedTokenString(QueryOf(requirement));
}

std::vector<CardFilterOptionsQueryBase::Requirement> CardFilterOptionsQueryFlexibleCriteria::RequirementsOfSelection(
    const IMatchEngine& matchEngine) const {
    return RequirementsOf(
        MatchEligibilityGroup::Create(SelectedCriteria(matchEngine).get(), *m_cardFilteringManager).get());
}

}  // namespace gridlane
