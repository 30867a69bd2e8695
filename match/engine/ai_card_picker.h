// An opponent who chooses a card for each race, instead of playing the hand in its order.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

/// Only for matches that the game resolves itself, because the server always races the card of slot n in race n.
struct AICardPicker {
    /// The unplayed card with the best value in the figure that matters most in this race. If several figures matter
    /// equally, chance decides between them. Returns null and logs an error when all cards are played.
    static std::shared_ptr<CardRecord> PickCard(const Hand& hand, const ChallengeData& challenge);
};

}  // namespace gridlane
