// Makes a grid's filters of the kind that a match's requirements need.
#pragma once

#include "ui/cards/filter_options/card_filter_options_query_base.h"

namespace gridlane {

struct CardFilterOptionsQueryFactory {
    /// For what the engine has selected, if anything. No requirement is switched on.
    static std::shared_ptr<CardFilterOptionsQueryBase> CreateInstance(const IMatchEngine& matchEngine,
                                                                      ICardFilteringManager& cardFilteringManager,
                                                                      const CardList& cardList);
    /// For these requirements, if any. All of them are switched on.
    static std::shared_ptr<CardFilterOptionsQueryBase> CreateCardFilteringOptionsQuery(
        const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager,
        const CardList& cardList);
};

}  // namespace gridlane
