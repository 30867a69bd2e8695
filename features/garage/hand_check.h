// Whether the hand may play the selected match, for modes that don't check that themselves.
#pragma once

#include <string>

#include "match/eligibility/match_eligibility.h"

namespace gridlane {

class IMatchEngine;

/// The questions in the order in which they are asked. Each answers in the player's language why not; an empty text
/// means that all is well.
class HandCheck {
public:
    HandCheck(const IMatchEngine& matchEngine, int playerLevel);

    /// Too few cards, or a car twice where an event forbids that.
    std::string WhyIncomplete() const;
    bool IsRatingAllowed() const;
    /// For a rating that isn't allowed: what the ladder or the event asks, unless the level is what stands in the way.
    std::string WhatTheMatchAsksOfTheRating() const;
    std::string WhatTheLevelAllows() const;
    /// A card is being fused or tuned, or needs a service.
    std::string WhyUnfitToRace() const;
    MatchEligibilityList FailedRequirements() const;

private:
    const IMatchEngine& m_matchEngine;
    int m_level;
    CardRecordList m_cards;  // without the empty slots
    int m_rating;
};

}  // namespace gridlane
