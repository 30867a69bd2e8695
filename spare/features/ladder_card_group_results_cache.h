// Counts the cars that may enter ladders whose zones are made of card groups.
#pragma once

#include "cards/filters/card_group.h"
#include "features/ladders/ladder_eligibility_caches.h"

namespace gridlane {

/// For zones whose rules are groups of cards.
class LadderCardGroupResultsCache final : public LadderResultsCache {
public:
    explicit LadderCardGroupResultsCache(const CardGroupList& groups) : m_cardGroupList(groups) {}

private:
    std::vector<Rule> RulesOf(const LadderData& ladder) const override;
    int Count(const Rule& rule, const CardRecordList& cards) const override;

    const CardGroupList& m_cardGroupList;
};

}  // namespace gridlane
