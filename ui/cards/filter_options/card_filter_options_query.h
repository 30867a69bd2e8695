// The filters of a card grid, for matches whose requirements are groups of cards and for the garage itself.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

class CardFilterOptionsQuery final : public CardFilterOptionsQueryBase {
public:
    CardFilterOptionsQuery(ICardFilteringManager& cardFilteringManager, const CardList& cardList)
        : CardFilterOptionsQueryBase(cardFilteringManager, cardList) {}
    /// All these requirements start switched on. The pointer may be null.
    CardFilterOptionsQuery(const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager,
                           const CardList& cardList);

    CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const override;
    bool HasEligibilityCriteriaGroup(const GroupData& requirement) const override;
    void AddEligibilityCriteriaGroup(const GroupData& requirement) override;
    void RemoveEligibilityCriteriaGroup(const GroupData& requirement) override;
    /// Always a single line without a label.
    DisplayNames GetDisplayNames(const GroupData& requirement) const override;
    std::string GetDisplayName(const GroupData& requirement) const override;

private:
    bool HasAnyEligibilityCriteria() const override { return !m_eligibilityCriterias.empty(); }
    std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const override;

    std::vector<const CardGroupData*> m_eligibilityCriterias;  // those that are switched on
};

}  // namespace gridlane
