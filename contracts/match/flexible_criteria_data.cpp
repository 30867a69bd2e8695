/*
 * Condensing rewrites the parallel lists in place, while localising makes one group for each query
 * present at that moment, so condense first or the groups no longer line up with their criteria.
 */
#include "contracts/match/flexible_criteria_data.h"

#include "contracts/cards/i_card_filtering_manager.h"

namespace gridlane {

namespace {
constexpr int kWholeHand = 5;
}

void FlexibleCriteriaData::CondenseCriteria() {
    size_t count = std::min({m_criteriaQuery.size(), m_cardsRequired.size(), m_analyticNameStrings.size()});
    size_t first = std::ranges::find(m_cardsRequired, kWholeHand) - m_cardsRequired.begin();
    // Going backwards keeps the lower indices valid after each erase; counts 5, 2, 5 end as 5, 2,
    // with the third query joined to the first.
    for (size_t i = count; i-- > first + 1;) {
        if (m_cardsRequired[i] != kWholeHand) {
            continue;
        }
        m_criteriaQuery[first] += "&" + m_criteriaQuery[i];
        m_analyticNameStrings[first] += " & " + m_analyticNameStrings[i];
        auto remove = [i](auto& list) { list.erase(list.begin() + static_cast<ptrdiff_t>(i)); };
        remove(m_criteriaQuery);
        remove(m_cardsRequired);
        remove(m_analyticNameStrings);
    }
}

void FlexibleCriteriaData::CreateLocalisedCriteria(ICardFilteringManager& filtering) {
    m_localisedFilterQueryGroups.clear();
    for (const std::string& query : m_criteriaQuery) {
        m_localisedFilterQueryGroups.push_back(filtering.GetLocalisedFilterGroups(query));
    }
}

}  // namespace gridlane
