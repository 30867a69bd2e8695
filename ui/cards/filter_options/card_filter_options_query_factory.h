// Creates the right kind of filters for the requirements of a match.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

struct CardFilterOptionsQueryFactory {
    /// For what the match engine has selected, which may be nothing. No requirement is switched on.
    static std::shared_ptr<CardFilterOptionsQueryBase> CreateInstance(const IMatchEngine& matchEngine,
                                                                      ICardFilteringManager& cardFilteringManager,
                                                                      const CardList& cardList);
    /// For these requirements, which may be null. All of them are switched on.
    static std::shared_ptr<CardFilterOptionsQueryBase> CreateCardFilteringOptionsQuery(
        const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager,
        const CardList& cardList);
};

}  // namespace gridlane
