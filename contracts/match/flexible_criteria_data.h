// Which cards a hand must hold, as queries over cards.
#pragma once

#include <string>
#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class FilterGroupTreeNode;
class ICardFilteringManager;

/// Entry i of each list belongs to criterion i: its query, how many cards of the hand must match it, and its name for
/// the analytics. The lists come from separate lists of the server and may differ in length: go by the shortest.
class FlexibleCriteriaData : public Object {
public:
    void AddCriteria(const std::string& query) { m_criteriaQuery.push_back(query); }
    void AddCount(int cardsRequired) { m_cardsRequired.push_back(cardsRequired); }
    void AddAnalyticNameString(const std::string& name) {
        m_analyticNameStrings.push_back(name.empty() ? "None" : name);
    }
    /// Joins all criteria that the whole hand must match into one.
    void CondenseCriteria();
    /// Translates each query into the player's language once, for lists that show it again and again.
    void CreateLocalisedCriteria(ICardFilteringManager& filtering);

    int CriteriaCount() const { return static_cast<int>(m_cardsRequired.size()); }
    const std::vector<std::string>& CriteriaQuery() const { return m_criteriaQuery; }
    const std::vector<int>& CardsRequired() const { return m_cardsRequired; }
    const std::vector<std::string>& AnalyticNameStrings() const { return m_analyticNameStrings; }
    /// Empty before CreateLocalisedCriteria; an entry is null for an empty query.
    const std::vector<std::shared_ptr<FilterGroupTreeNode>>& LocalisedFilterQueryGroups() const {
        return m_localisedFilterQueryGroups;
    }

private:
    std::vector<std::string> m_criteriaQuery;
    std::vector<int> m_cardsRequired;
    std::vector<std::string> m_analyticNameStrings;
    std::vector<std::shared_ptr<FilterGroupTreeNode>> m_localisedFilterQueryGroups;
};

}  // namespace gridlane
