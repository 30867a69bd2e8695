// A grid's filters for an event or a ladder whose requirements are queries.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

/// A requirement that asks for fuses among other things filters without them, so that the grid also shows the cards
/// that the player could still fuse for it.
class CardFilterOptionsQueryFlexibleCriteria final : public CardFilterOptionsQueryBase {
public:
    CardFilterOptionsQueryFlexibleCriteria(ICardFilteringManager& cardFilteringManager, const CardList& cardList)
        : CardFilterOptionsQueryBase(cardFilteringManager, cardList) {}
    /// With all these requirements switched on. There may be none.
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

    std::vector<std::string> m_flexibleCriteria;  // switched on, as they filter
};

}  // namespace gridlane
