// The filters of a card grid, for events and ladders whose requirements are queries.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

/// If a requirement demands fuses among other things, they are left out of the filter. So the grid also shows the cards
/// that the player could still fuse to meet it.
class CardFilterOptionsQueryFlexibleCriteria final : public CardFilterOptionsQueryBase {
public:
    using CardFilterOptionsQueryBase::CardFilterOptionsQueryBase;

    CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const override;
    DisplayNames GetDisplayNames(const GroupData& requirement) const override;
    std::string GetDisplayName(const GroupData& requirement) const override;

private:
    std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const override;
};

}  // namespace gridlane
