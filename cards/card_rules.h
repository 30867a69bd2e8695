// What a player may do with a card. The game asks to grey a button, the server before it changes anything.
#pragma once

#include <string>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// As requests and records name it: "engine".
std::string PartName(CardUpgradeType part);
/// The level that the part has after its next step: "1.2".
std::string NextLevelText(const CardRecord& card, CardUpgradeType part);

/// Whether the five weakest of these cards are a hand that a player of that level may race with.
bool MakesAHand(const CardRecordList& cardsByHandRating, int level);
/// Whether the five weakest of the other kept cards still make a hand that a player of that level may race with.
bool LeavesAHand(const CardRecordList& keptCardsByHandRating, const CardRecord& soldCard, int level);

/// The part has a step left before its next fuse, and the card has a free upgrade slot and isn't being fused.
bool CanUpgradeNow(const CardRecord& card, CardUpgradeType part);
/// The same for a part that stands at its fuse.
bool CanFuseNow(const CardRecord& card, CardUpgradeType part);
/// A fuse eats other cards of its card's tier or the one below, that are neither locked nor being fused.
bool CanFeedFuse(const CardRecord& feeder, const CardRecord& cardToFuse);
/// Slots for cards that the player hasn't filled yet count as missing.
bool HasValidCardRecordsSetForFuse(const std::shared_ptr<CardRecord>& upgradedCard, const CardRecordList& cardsToFuse,
                                   int numRequired);

}  // namespace gridlane
