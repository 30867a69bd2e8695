// Checks whether the player may race with the hand in the selected match.
#pragma once

#include <string>

#include "match/eligibility/match_eligibility.h"

namespace gridlane {

class IMatchEngine;

/// Each function returns the reason why the hand isn't allowed, in the player's language, or an empty text if all is
/// well. They are listed in the order in which the garage asks. Game modes ask some of these, and have rules of their
/// own.
class HandCheck {
public:
    HandCheck(const IMatchEngine& matchEngine, int playerLevel);

    /// There are races without a card.
    std::string WhyIncomplete() const;
    /// A car is there twice, which some events forbid.
    std::string WhyRepetitive() const;
    bool IsRatingAllowed() const;
    /// If the rating isn't allowed: the limits of the ladder or the event. Empty if the player's level is the lower
    /// one.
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
