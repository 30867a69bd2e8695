// A grid's filters for a match whose requirements are groups of cards, and for the garage by itself.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

class CardFilterOptionsQuery final : public CardFilterOptionsQueryBase {
public:
    CardFilterOptionsQuery(ICardFilteringManager& cardFilteringManager, const CardList& cardList)
        : CardFilterOptionsQueryBase(cardFilteringManager, cardList) {}
    /// With all these requirements switched on. There may be none.
    CardFilterOptionsQuery(const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager,
                           const CardList& cardList);

    CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const override;
    bool HasEligibilityCriteriaGroup(const GroupData& requirement) const override;
    void AddEligibilityCriteriaGroup(const GroupData& requirement) override;
    void RemoveEligibilityCriteriaGroup(const GroupData& requirement) override;
    /// Always one line, without a label.
    DisplayNames GetDisplayNames(const GroupData& requirement) const override;
    std::string GetDisplayName(const GroupData& requirement) const override;

private:
    bool HasAnyEligibilityCriteria() const override { return !m_eligibilityCriterias.empty(); }
    std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const override;

    std::vector<const CardGroupData*> m_eligibilityCriterias;  // switched on
};

}  // namespace gridlane
