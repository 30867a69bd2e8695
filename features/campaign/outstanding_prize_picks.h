// Picks that the player has won and never taken, because the game ended in between.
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

    /// Those of the first match of the location that has any.
    static std::optional<OutstandingPrizePicks> In(const LocationData* location, const IPlayerPrizeService& prizes);
};

/// "France 3"
std::string MatchNameIn(const LocationData& location, const MatchData& match);

}  // namespace gridlane
