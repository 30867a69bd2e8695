/*
 * Holds the state of a card grid's filters and applies it in two steps: the derived class first
 * picks cards by the requirements that are switched on, then the filtering manager applies the
 * keyword filters. The starting cards are either the player's deck or all cards, depending on the
 * mode. Entering the all-cars mode, or changing the barred filters while in it, removes the
 * filters that are barred there.
 */
#include "ui/cards/filter_options/card_filter_options_query_base.h"

#include "cards/card_list.h"

namespace gridlane {

CardFilterOptionsQueryBase::CardFilterOptionsQueryBase(const MatchEligibilityGroup* requirements,
                                                       ICardFilteringManager& cardFilteringManager,
                                                       const CardList& cardList)
    : m_cardFilteringManager(cardFilteringManager), m_cardList(cardList), m_requirements(RequirementsOf(requirements)) {
    // All requirements of the match start switched on. Empty ones and duplicates are skipped in
    // that list, but m_requirements still keeps them.
    for (const Requirement& requirement : m_requirements) {
        AddEligibilityCriteriaGroup(requirement.data);
    }
}

CardRecordList CardFilterOptionsQueryBase::GetFilteredCardRecordsList() const {
    // If the manager returns no result, the grid gets an empty list and not the unfiltered cards.
    return m_cardFilteringManager
        ->ApplyQueryCardRecordList(m_filterQueryData, GetEligibilityCriteriaFilteredCardRecordsList())
        .value_or(CardRecordList());
}

void CardFilterOptionsQueryBase::SetAllCarsModeState(bool isInAllCarsMode) {
    // The mode must be set first, because RemoveBarredFilters reads it. Filters removed on entry
    // don't come back when the mode is left.
    m_isInAllCarsMode = isInAllCarsMode;
    RemoveBarredFilters();
}

void CardFilterOptionsQueryBase::SetUnfilteredPlayerDeckList(std::shared_ptr<const CardRecordList> cards) {
    // A null list is replaced by an empty one, as UnfilteredCards dereferences the pointer without
    // a check.
    m_unfilteredPlayerDeck = cards ? std::move(cards) : std::make_shared<const CardRecordList>();
}

const CardDataList& CardFilterOptionsQueryBase::UnfilteredAllCarsData() const {
    return m_cardList.AllCards();
}

// The result is a reference, so don't keep the one to the deck: setting another deck list may
// destroy it.
const CardRecordList& CardFilterOptionsQueryBase::UnfilteredCards() const {
    return m_isInAllCarsMode ? m_cardList.AllCardRecords() : *m_unfilteredPlayerDeck;
}

void CardFilterOptionsQueryBase::SetFilterText(const std::string& key, const std::string& text) {
    // Removing first leaves at most one filter for the key. Setting "red" and then "blue" keeps
    // only "blue", at the end of the list, and an empty text just clears the filter.
    RemoveFilter(key);
    if (!text.empty()) {
        m_filterQueryData.push_back({key, {text}});
    }
}

std::string CardFilterOptionsQueryBase::FilterText(const std::string& key) const {
    auto found = std::ranges::find(m_filterQueryData, key, [](const auto& filter) { return filter.first; });
    return found == m_filterQueryData.end() || found->second.empty() ? "" : found->second.front();
}

void CardFilterOptionsQueryBase::SetBarredFromAllCarsFilterQueryData(QueryData barred) {
    m_barredFromAllCarsFilterQueryData = std::move(barred);
    RemoveBarredFilters();
}

void CardFilterOptionsQueryBase::RemoveBarredFilters() {
    if (m_isInAllCarsMode) {
        // Only the keywords count here; a barred filter goes whatever its values are.
        for (const auto& [keyword, values] : m_barredFromAllCarsFilterQueryData) {
            RemoveFilter(keyword);
        }
    }
}

void CardFilterOptionsQueryBase::RemoveFilter(const std::string& keyword) {
    std::erase_if(m_filterQueryData, [&](const auto& filter) { return filter.first == keyword; });
}

std::vector<CardFilterOptionsQueryBase::Requirement> CardFilterOptionsQueryBase::RequirementsOf(
    const MatchEligibilityGroup* group) {
    std::vector<Requirement> requirements;
    if (group) {
        // The order of the group is kept, and each entry must be non-null.
        for (const std::shared_ptr<MatchEligibility>& requirement : *group) {
            requirements.push_back({requirement->Data(), requirement->CardsRequiredCount()});
        }
    }
    return requirements;
}

bool CardFilterOptionsQueryBase::HasEligibilityCriteriaGroup(const GroupData& requirement) const {
    // Requirements that hold groups are equal only if they point to the same group object, not if
    // two groups merely have the same content.
    return std::ranges::count(m_switchedOn, requirement) > 0;
}

void CardFilterOptionsQueryBase::AddEligibilityCriteriaGroup(const GroupData& requirement) {
    // Both a default value and an empty string stand for no requirement, and neither may be
    // switched on.
    bool isEmpty = requirement == GroupData() || requirement == GroupData(std::string());
    if (!isEmpty && !HasEligibilityCriteriaGroup(requirement)) {
        m_switchedOn.push_back(requirement);
    }
}

void CardFilterOptionsQueryBase::AddEligibilityDataForUI(const IMatchEngine& matchEngine,
                                                         std::vector<int>& numEligibilityCardsRequired,
                                                         std::vector<GroupData>& eligibilityCardGroupsData) const {
    // The match engine is asked only if this query was built without requirements. Both lists are
    // appended to and not cleared, and they grow together, so lists of equal length keep a count
    // and its group at the same index.
    for (const Requirement& requirement :
         m_requirements.empty() ? RequirementsOfSelection(matchEngine) : m_requirements) {
        numEligibilityCardsRequired.push_back(requirement.cardsRequired);
        eligibilityCardGroupsData.push_back(requirement.data);
    }
}

}  // namespace gridlane
