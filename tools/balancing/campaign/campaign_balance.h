// How hard the campaign is, found by letting many new players go through it.
#pragma once

#include <string>
#include <vector>

#include "tools/balancing/campaign/simulated_player.h"

namespace gridlane {

struct CampaignBalance {
    /// Means of the players who have beaten its boss.
    struct Location {
        const LocationData* location = nullptr;
        int finishers = 0;
        float level = 0;  // at its end
        float handRating = 0;
        float ratingNeeded = 0;  // for its matches, the boss's apart
        float bossRatingNeeded = 0;
        float attempts = 0;  // for each match, the boss's apart
        float bossAttempts = 0;
        float replays = 0;  // of earlier matches, in all
        float stars = 0;    // of the first wins, in all
        float shareLostInWorstOrder = 0;
    };

    /// For each player the matches that they have won, in their order.
    std::vector<std::vector<SimulatedPlayer::Hurdle>> careers;
    std::vector<std::vector<int>> levels;  // of each player after each match
    std::vector<Location> locations;
    /// The players whose first cards, in their best order, could win all matches of the second location.
    int passSecondLocationWithFirstCards = 0;

    /// Every second player begins with ten random cards, the others with the starter cards. The same numbers give the
    /// same outcome. It needs the design sheets.
    static CampaignBalance Simulate(int players, size_t locations);

    /// Those who have won so many matches, each at the first attempt.
    int WinAtOnce(size_t matches) const;
    /// The matches, lost and repeated ones too, within which so many players in a hundred have come to that level.
    int MatchesToReach(int level, size_t percent) const;
    std::string Table() const;
    /// A line for each match that anybody has won: the lead that the best hand of the middling player had on arrival.
    std::string Leads() const;
};

}  // namespace gridlane
