// Checks whether the player may race with the hand in the selected match. Used for modes without a check of their own.
#pragma once

#include <string>

#include "match/eligibility/match_eligibility.h"

namespace gridlane {

class IMatchEngine;

/// The functions are listed in the order in which they should be called. Each returns the reason why the hand isn't
/// allowed, in the player's language, or an empty text if all is well.
class HandCheck {
public:
    HandCheck(const IMatchEngine& matchEngine, int playerLevel);

    /// The hand has too few cards, or contains a car twice in an event that forbids that.
    std::string WhyIncomplete() const;
    bool IsRatingAllowed() const;
    /// If the rating isn't allowed: the limits of the ladder or the event. Empty if the player's level stands in the
    /// way.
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
