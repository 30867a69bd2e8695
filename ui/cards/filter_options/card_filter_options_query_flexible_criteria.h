// The filters of a card grid, for events and ladders whose requirements are queries.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

/// If a requirement demands fuses among other things, they are left out of the filter. So the grid also shows the cards
/// that the player could still fuse to meet it.
class CardFilterOptionsQueryFlexibleCriteria final : public CardFilterOptionsQueryBase {
public:
    CardFilterOptionsQueryFlexibleCriteria(ICardFilteringManager& cardFilteringManager, const CardList& cardList)
        : CardFilterOptionsQueryBase(cardFilteringManager, cardList) {}
    /// All these requirements start switched on. The pointer may be null.
    CardFilterOptionsQueryFlexibleCriteria(const MatchEligibilityGroup* requirements,
                                           ICardFilteringManager& cardFilteringManager, const CardList& cardList);

    CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const override;
    bool HasEligibilityCriteriaGroup(const GroupData& requirement) const override;
    void AddEligibilityCriteriaGroup(const GroupData& requirement) override;
    void RemoveEligibilityCriteriaGroup(const GroupData& requirement) override;
    DisplayNames GetDisplayNames(const GroupData& requirement) const override;
    std::string GetDisplayName(const GroupData& requirement) const override;

private:
    bool HasAnyEligibilityCriteria() const override { return !m_flexibleCriteria.empty(); }
    std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const override;

    std::vector<std::string> m_flexibleCriteria;  // the queries that are switched on, as they are used for filtering
};

}  // namespace gridlane
