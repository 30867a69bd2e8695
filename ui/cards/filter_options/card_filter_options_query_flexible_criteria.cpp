/*
 * Filters and describes cards for requirements that are query strings. The grid's cards pass
 * through the switched-on queries one after another, while the labels and names come from the
 * filtering manager, which is given the same queries unchanged. A requirement that holds no string
 * is treated as an empty query.
 */
#include "ui/cards/filter_options/card_filter_options_query_flexible_criteria.h"

#include "cards/query/filter_group_tree_node.h"
#include "contracts/match/i_match_engine.h"
#include "foundation/text/replace.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

namespace {

std::string QueryOf(const CardFilterOptionsQueryBase::GroupData& requirement) {
    const auto* query = std::get_if<std::string>(&requirement);
    return query ? *query : "";
}

std::string ZeroFuseConditon(const CardFilterOptionsQueryBase::GroupData& requirement) {
    std::string query = QueryOf(requirement);
    // A query of a single term is returned as it is, even if that term is about fuses. With
    // several terms, only the quoted key is replaced, so a longer key that merely contains the
    // word is left alone.
    bool hasSeveralTerms = query.find_first_of("&|") != query.npos;  // no value can hold these signs
    return hasSeveralTerms ? ReplaceAll(query, R"("fuse")", R"("ignorefuse")") : query;
}

std::shared_ptr<FlexibleCriteriaData> SelectedCriteria(const IMatchEngine& matchEngine) {
    // A selected event settles the answer, even if its criteria are null. The ladder is asked only
    // when no event is selected.
    if (std::shared_ptr<EventGL> event = matchEngine.SelectedEvent()) {
        return event->m_eventData.m_flexibleCriteria;
    }
    std::shared_ptr<LadderGL> ladder = matchEngine.SelectedLadder();
    return ladder ? ladder->GetZoneFlexibleCriteria(ladder->CurrentZoneIndex()) : nullptr;
}

}  // namespace

CardRecordList CardFilterOptionsQueryFlexibleCriteria::GetEligibilityCriteriaFilteredCardRecordsList() const {
    CardRecordList cards = UnfilteredCards();
    // Each pass narrows the result of the one before, so a card must meet all these requirements:
    // 50 cards may become 20 and then 5.
    for (const GroupData& requirement : m_switchedOn) {
        cards = m_cardFilteringManager->ApplyQueryCardRecordList(ZeroFuseConditon(requirement), cards)
                    .value_or(CardRecordList());
    }
    return cards;
}

CardFilterOptionsQueryBase::DisplayNames CardFilterOptionsQueryFlexibleCriteria::GetDisplayNames(
    const GroupData& requirement) const {
    DisplayNames names;
    if (auto groups = m_cardFilteringManager->GetLocalisedFilterGroups(QueryOf(requirement))) {
        // Each row adds to both lists, so a label and its value share an index.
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
