// How hard the campaign is, found by letting many new players go through it.
#pragma once

#include <string>
#include <vector>

#include "tools/balancing/campaign/simulated_player.h"

namespace gridlane {

struct CampaignBalance {
    /// Means over the players who have beaten the location's boss.
    struct Location {
        const LocationData* location = nullptr;
        int finishers = 0;
        float level = 0;  // the player's level at the end of the location
        float handRating = 0;
        float ratingNeeded = 0;  // for its matches except the boss's
        float bossRatingNeeded = 0;
        float attempts = 0;  // for each match except the boss's
        float bossAttempts = 0;
        float replays = 0;  // how often earlier matches were repeated, in total
        float stars = 0;    // the stars of the first wins, in total
        float shareLostInWorstOrder = 0;
    };

    /// For each player the matches that they have won, in their order.
    std::vector<std::vector<SimulatedPlayer::Hurdle>> careers;
    std::vector<std::vector<int>> levels;  // of each player after each match
    std::vector<Location> locations;
    std::map<std::string, int> stuckAt;  // how many players have given up, by match
    /// How many players could win all matches of the second location with their first cards in the best order.
    int passSecondLocationWithFirstCards = 0;

    /// Half of the players begin with ten random cards, the others with the starter cards. The same arguments give the
    /// same result. The design sheets must be loaded.
    static CampaignBalance Simulate(int players, size_t locations,
                                    SimulatedPlayer::Style style = SimulatedPlayer::Style::Thinks);

    /// How many players have won that many matches, each at the first attempt.
    int WinAtOnce(size_t matches) const;
    /// After how many matches, including lost and repeated ones, `percent` percent of the players had reached that
    /// level.
    int MatchesToReach(int level, size_t percent) const;
    std::string Table() const;
    /// A line for each hand of an opponent whom anybody has met: its identifier, the lead of the median player's best
    /// hand, and what five players of six can hope for, with their best hand and with a filled one.
    std::string Prospects() const;

private:
    std::string LongFights() const;
};

}  // namespace gridlane
