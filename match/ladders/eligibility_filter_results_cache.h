// How many of the player's cards meet a zone's rule, without a pass over the garage for each question.
#pragma once

#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "contracts/match/match_fwd.h"
#include "engine/core/guid.h"

namespace gridlane {

class IPlayerDeckService;

/// A query over cards, or a group of cards.
using EligibilityFilterResultsCacheId = std::variant<std::string, GUID>;

class IEligibilityFilterResultsCache {
public:
    virtual ~IEligibilityFilterResultsCache() = default;
    /// Counts anew, for the rules of these ladders.
    virtual void Build(IPlayerDeckService& deck, const std::vector<std::shared_ptr<LadderGL>>& ladders) = 0;
    /// Counts again if the deck has changed.
    virtual void Rebuild() = 0;
    /// 0 for a rule that it doesn't know.
    virtual int GetCardCount(const EligibilityFilterResultsCacheId& rule) const = 0;
    virtual void EmptyCache() = 0;
    /// Rules that another ladder has too stay.
    virtual void RemoveCriteria(const LadderGL& ladder) = 0;
};

}  // namespace gridlane
