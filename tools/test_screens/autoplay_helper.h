// Measures how hard the campaign is: one fixed hand plays every match in its best order.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "match/engine/hand.h"

namespace gridlane {

/// It uses the game's own match engine, and the game stands still until it is done.
struct AutoplayHelper {
    using Picked = std::array<bool, Hand::k_maxHandSize>;

    /// Logs and returns a table with a row for each match. After an error, it has only the rows before that. The
    /// campaign's last match stays selected.
    static std::string GetCampaignScores();

    /// The greatest lead of all orders of the player's cards, with the score multiplier of the selected match.
    /// `bestHandOutput` gets that order: the index of a car for each race.
    static int GetMatchScore(const std::vector<std::shared_ptr<ChallengeData>>& challenges,
                             const CardRecordList& playerCars, const CardRecordList& opponentCars, bool useAIPicker,
                             std::vector<int>& bestHandOutput);

    /// Picks a card as an AICardPicker does, or the first one left if its figures don't matter in this race. Null, with
    /// an error in the log, if no card is left.
    static std::shared_ptr<CardRecord> PickCard(const CardRecordList& cards, const ChallengeData& challenge,
                                                Picked& hasBeenPicked);
};

}  // namespace gridlane
