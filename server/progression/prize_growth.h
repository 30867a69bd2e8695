// Players of a higher level are paid more cash by gifts, goals, milestones, challenges, events, adverts and the battles
// of the clubs, so that these keep their worth all month. The sheets name what a beginner gets.
#pragma once

#include <string>

#include "contracts/match/prize_type.h"
#include "engine/core/date_time.h"

namespace gridlane {

class ServerPlayer;

/// The level at which the player has begun the day counts, because the game only asks for the amounts now and then.
class PrizeGrowth {
public:
    PrizeGrowth(ServerPlayer& player, DateTime now);
    /// By the last day on which the player has asked for an amount.
    explicit PrizeGrowth(ServerPlayer& player);

    int Cash(int forBeginners) const;
    /// Cash and festival passes grow, and all other prizes stay as they are.
    std::string Of(PrizeType type, const std::string& value) const;

private:
    double m_level = 1;  // as a multiple of the first one
};

}  // namespace gridlane
