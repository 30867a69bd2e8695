// How hard is the campaign? One fixed hand plays every match in its best order.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "match/engine/hand.h"

namespace gridlane {

/// It drives the game's own match engine, and holds the game up until it is done.
struct AutoplayHelper {
    using Picked = std::array<bool, Hand::k_maxHandSize>;

    /// Logs and returns a table with a row for each match; after an error, the rows before it. The campaign's last
    /// match stays selected.
    static std::string GetCampaignScores();

    /// The greatest lead that any order of the player's cars gives, by the multiplier of the selected match.
    /// `bestHandOutput` gets that order: the index of a car for each race.
    static int GetMatchScore(const std::vector<std::shared_ptr<ChallengeData>>& challenges,
                             const CardRecordList& playerCars, const CardRecordList& opponentCars, bool useAIPicker,
                             std::vector<int>& bestHandOutput);

    /// As an AICardPicker picks; the first that is left where no figure helps in this race. Null, with an error in the
    /// log, when none is left.
    static std::shared_ptr<CardRecord> PickCard(const CardRecordList& cards, const ChallengeData& challenge,
                                                Picked& hasBeenPicked);
};

}  // namespace gridlane
