// The bar that fills with the player's lead and passes a star at each threshold.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/match/match_fwd.h"

namespace gridlane {

class IMatchEngine;
class ITutorialManager;

/// The lead that each star takes; none in a mode without stars.
using StarPoints = std::optional<std::vector<int>>;

/// How one race moves the bar: from `start` to `end` by itself, and on to `withBonus` when it has earned one.
struct StarBarMove {
    int start = 0;
    int end = 0;
    std::optional<int> withBonus{};

    /// Of the race that was scored last; `bonusPercent` is 0 without a bonus.
    static StarBarMove Of(const MatchResolver& score, int bonusPercent);
    friend bool operator==(const StarBarMove&, const StarBarMove&) = default;
};

/// Those of the selected match's prize board; the first story's match has its own.
StarPoints SelectedStarPoints(const IMatchEngine& matchEngine, const ITutorialManager& tutorialManager);

/// What the next star takes, or that there is none left to win; in the player's language. Empty without stars.
std::string StarsProTip(const StarPoints& starPoints, int starsWon);

}  // namespace gridlane
