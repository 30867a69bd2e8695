// The picks that the player has won in a match but not taken, because the game ended before.
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "contracts/match/match_fwd.h"

namespace gridlane {

class IPlayerPrizeService;

struct OutstandingPrizePicks {
    const MatchData* match = nullptr;
    std::shared_ptr<MatchPrizeRecord> board{};
    std::string reminder{};  // in the player's language

    /// Looks for the first match of the location with such picks.
    static std::optional<OutstandingPrizePicks> In(const LocationData* location, const IPlayerPrizeService& prizes);
};

/// The location's name and the number of the match, such as "France 3".
std::string MatchNameIn(const LocationData& location, const MatchData& match);

}  // namespace gridlane
