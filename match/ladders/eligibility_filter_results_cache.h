// How many of the player's cards meet the rule of a zone. The counts are kept, because counting goes through the whole
// garage.
#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class IPlayerDeckService;

/// A rule is a query over cards, or a group of cards.
using EligibilityFilterResultsCacheId = std::variant<std::string, GUID>;

class IEligibilityFilterResultsCache {
public:
    virtual ~IEligibilityFilterResultsCache() = default;
    /// Counts the cards for all rules of these ladders.
    virtual void Build(IPlayerDeckService& deck, const std::vector<std::shared_ptr<LadderGL>>& ladders) = 0;
    /// Counts again if the deck has changed.
    virtual void Rebuild() = 0;
    /// 0 for a rule that wasn't counted.
    virtual int GetCardCount(const EligibilityFilterResultsCacheId& rule) const = 0;
    virtual void EmptyCache() = 0;
    /// Forgets the rules of the ladder, except those that another ladder has too.
    virtual void RemoveCriteria(const LadderGL& ladder) = 0;
};

}  // namespace gridlane
