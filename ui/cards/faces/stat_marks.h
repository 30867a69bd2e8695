// Which figures of a card count in a race, and at which of them it is the best of the hand.
#pragma once

#include <array>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"

namespace gridlane {

NAMED_ENUM(StatMark, int, None, Important, Best)

/// The five figures of a face, in its order.
inline constexpr std::array kCardStats = {HintType::TopSpeed, HintType::Zeroto60, HintType::Handling,
                                          HintType::DriveTraction, HintType::Tyres};

/// The card competes with the unplayed ones of the hand; of equals the first is the best. Without a card or a hand
/// every figure that counts is Best.
StatMark MarkOfStat(HintType stat, const ChallengeData& race, const CardRecord* card, const Hand* hand);

}  // namespace gridlane
