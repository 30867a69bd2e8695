// Works out which figures of a card matter in a race, and whether it is the best card of the hand in them.
#pragma once

#include <array>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"

namespace gridlane {

NAMED_ENUM(StatMark, int, None, Important, Best)

/// The five figures on the face of a card, in their order, then the weight, which only a large card always shows, and
/// the clearance, which is on the back. Small cards show these two for races that they decide.
inline constexpr std::array kCardStats = {HintType::TopSpeed,      HintType::Zeroto60, HintType::Handling,
                                          HintType::DriveTraction, HintType::Tyres,    HintType::Mass,
                                          HintType::RideHeight};

/// Compares the card with the unplayed cards of the hand. If several are equal, only the first one counts as the best,
/// except for the drive and the clearance, where all of them do. Without a card or a hand, every figure that matters is
/// marked as Best.
StatMark MarkOfStat(HintType stat, const ChallengeData& race, const CardRecord* card, const Hand* hand);

/// Whether the card beats its rival in that figure. With a race, only figures that matter there count; tyres and
/// clearance are never compared without one.
bool IsAheadIn(HintType stat, const CardRecord& card, const CardRecord& rival, const ChallengeData* race);

}  // namespace gridlane
