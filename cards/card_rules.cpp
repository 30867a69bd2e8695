/*
 * Yes-or-no checks on cards and hands, with two texts for a part, all worked out from the
 * arguments with nothing stored. The hand checks count on lists sorted from the lowest hand rating
 * upwards, because they look only at the front and don't sort. LeavesAHand takes the sold card out
 * and passes the rest to MakesAHand.
 */
#include "cards/card_rules.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/random_hand.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

std::string PartName(CardUpgradeType part) {
    return ToLower(ToText(part));
}

std::string NextLevelText(const CardRecord& card, CardUpgradeType part) {
    return card.GetUpgradeData(part).GetNextUpgradeData(card.CardData().TierData()).DisplayString();
}

bool MakesAHand(const CardRecordList& cardsByHandRating, int level) {
    int rating = 0;
    for (size_t i = 0; i < std::min(cardsByHandRating.size(), kHandSize); ++i) {
        rating += cardsByHandRating[i]->CardData().HandRating();
    }
    return cardsByHandRating.size() >= kHandSize && rating <= level;
}

bool LeavesAHand(const CardRecordList& keptCardsByHandRating, const CardRecord& soldCard, int level) {
    auto first = keptCardsByHandRating.begin();
    // One card more than a hand is enough: if the sold card is among them, a full hand remains,
    // and if it isn't, MakesAHand ignores the extra one.
    CardRecordList weakest(first,
                           first + static_cast<ptrdiff_t>(std::min(keptCardsByHandRating.size(), kHandSize + 1)));
    std::erase_if(weakest, [&soldCard](const auto& card) { return card->Guid() == soldCard.Guid(); });
    return MakesAHand(weakest, level);
}

bool CanUpgradeNow(const CardRecord& card, CardUpgradeType part) {
    return !card.FuseRequested() && card.CanUpgrade(part) && !card.IsNextUpgradeCardFusion(part);
}

bool CanFuseNow(const CardRecord& card, CardUpgradeType part) {
    return !card.FuseRequested() && card.CanUpgrade(part) && card.IsNextUpgradeCardFusion(part);
}

bool CanFeedFuse(const CardRecord& feeder, const CardRecord& cardToFuse) {
    // For a card of tier 3, feeders of tier 3 and 2 give 0 and 1 and pass, while tier 4 gives -1
    // and tier 1 gives 2.
    int tiersBelow = cardToFuse.CardData().Tier() - feeder.EconomicTier();
    return feeder.Guid() != cardToFuse.Guid() && !feeder.IsLocked() && !feeder.FuseRequested() &&
           (tiersBelow == 0 || tiersBelow == 1);
}

bool HasValidCardRecordsSetForFuse(const std::shared_ptr<CardRecord>& upgradedCard, const CardRecordList& cardsToFuse,
                                   int numRequired) {
    // Null slots aren't counted, and the count must match exactly, so too many cards fail as well.
    auto isSet = [](const std::shared_ptr<CardRecord>& card) { return card != nullptr; };
    return upgradedCard && std::ranges::count_if(cardsToFuse, isSet) == numRequired;
}

}  // namespace gridlane
