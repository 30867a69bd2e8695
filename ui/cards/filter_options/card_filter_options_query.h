// The filters of a card grid, for matches whose requirements are groups of cards and for the garage itself.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

class CardFilterOptionsQuery final : public CardFilterOptionsQueryBase {
public:
    using CardFilterOptionsQueryBase::CardFilterOptionsQueryBase;

    CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const override;
    /// Always a single line without a label.
    DisplayNames GetDisplayNames(const GroupData& requirement) const override;
    std::string GetDisplayName(const GroupData& requirement) const override;

private:
    std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const override;
};

}  // namespace gridlane
