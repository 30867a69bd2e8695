// An opponent who chooses a card for each race, instead of playing them as they lie.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

/// Only for matches that the game resolves itself: the server always races slot n in race n.
struct AICardPicker {
    /// The unplayed card that is best in the figure that counts most in this race; chance decides between figures that
    /// count the same. Null, with an error in the log, when all are played.
    static std::shared_ptr<CardRecord> PickCard(const Hand& hand, const ChallengeData& challenge);
};

}  // namespace gridlane
