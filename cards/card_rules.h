// What a player may do with a card. The game asks these rules to grey out buttons, and the server before it changes a
// card.
#pragma once

#include <string>

#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"

namespace gridlane {

/// The part's name in requests and records: "engine".
std::string PartName(CardUpgradeType part);
/// The level that the part reaches with its next step: "1.2".
std::string NextLevelText(const CardRecord& card, CardUpgradeType part);

/// Whether the five weakest of these cards are a hand that a player of that level may race with.
bool MakesAHand(const CardRecordList& cardsByHandRating, int level);
/// Whether the five weakest of the other kept cards still make a hand that a player of that level may race with.
bool LeavesAHand(const CardRecordList& keptCardsByHandRating, const CardRecord& soldCard, int level);

/// Whether the part has a step left before its next fuse, the card has a free upgrade slot and no fuse is running.
bool CanUpgradeNow(const CardRecord& card, CardUpgradeType part);
/// The same for a part whose next step is a fuse.
bool CanFuseNow(const CardRecord& card, CardUpgradeType part);
/// A fuse uses up other cards, of the same tier as the fused card or the one below. They must neither be locked nor
/// being fused.
bool CanFeedFuse(const CardRecord& feeder, const CardRecord& cardToFuse);
/// Whether all cards for the fuse are chosen. A slot that the player hasn't filled counts as missing.
bool HasValidCardRecordsSetForFuse(const std::shared_ptr<CardRecord>& upgradedCard, const CardRecordList& cardsToFuse,
                                   int numRequired);

}  // namespace gridlane
