// The numbers behind the star bar, which fills with the player's lead and passes a star at each threshold.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/match/match_fwd.h"

namespace gridlane {

/// The lead that each star takes. None in a mode without stars.
using StarPoints = std::optional<std::vector<int>>;

/// How one race moves the bar: from `start` to `end`, and on to `withBonus` if the race has earned a bonus.
struct StarBarMove {
    int start = 0;
    int end = 0;
    std::optional<int> withBonus{};

    /// The move for the race that was scored last. `bonusPercent` is 0 when there is no bonus.
    static StarBarMove Of(const MatchResolver& score, int bonusPercent);
    friend bool operator==(const StarBarMove&, const StarBarMove&) = default;
};

/// Tells the player what lead the next star takes, or that all stars are won. Empty in a mode without stars.
std::string StarsProTip(const StarPoints& starPoints, int starsWon);

}  // namespace gridlane
