/*
 * Narrows the kept cards of a deck to those with an affordable upgrade and picks one of them by a
 * seed. Both searches start from EligibleCards, whose fixed order makes a seed lead to the same
 * card as long as the cards don't change. The search for a single advert draws from the front of
 * that order and leaves the part to a later call. The one for the ladder filters further and
 * settles card and part together. Nothing here carries out the upgrade.
 */
#include "cards/card_record_upgrade_utils.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_stats_helper.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/program/random.h"

namespace gridlane {

namespace {

/// Picks one of the first `count` cards. Afterwards the random generator goes on as if it hadn't been used.
std::shared_ptr<CardRecord> PickBySeed(const CardRecordList& cards, size_t count, int seed) {
    // The index isn't checked against the list, so `count` must be at least 1 and no more than the
    // number of cards. Both callers return early when they have no card.
    Random::State state = Random::Save();
    Random::Seed(seed);
    auto index = static_cast<size_t>(Random::Range(0, static_cast<int>(count)));
    Random::Restore(state);
    return cards[index];
}

/// Of two parts that cost the same, the one with the lower number is upgraded first.
int UpgradeTypePriority(CardUpgradeType part) {
    switch (part) {
        case CardUpgradeType::Engine:
            return 0;
        case CardUpgradeType::Chassis:
            return 1;
        case CardUpgradeType::Weight:
            return 2;
        default:
            return 3;
    }
}

/// The cards that the player seems to like best: upgraded ones, else those that have raced often, else locked ones.
CardRecordList Favourites(const CardRecordList& cards) {
    using Preference = bool (*)(const std::shared_ptr<CardRecord>&);
    // The first test that some card passes decides, and the later ones aren't tried: with one
    // upgraded card and five that have raced often, only the upgraded one is returned. The list
    // spells out its element type so that three different lambdas become one kind of function
    // pointer.
    for (Preference isPreferred :
         std::initializer_list<Preference>{[](const auto& card) { return card->IsUpgraded(); },
                                           [](const auto& card) { return card->ChallengesPlayed() >= 3; },
                                           [](const auto& card) { return card->IsLocked(); }}) {
        CardRecordList preferred;
        std::ranges::copy_if(cards, std::back_inserter(preferred), isPreferred);
        if (!preferred.empty()) {
            return preferred;
        }
    }
    // No card stands out, so all stay. The result is thus empty only if the input was.
    return cards;
}

}  // namespace

bool CardRecordUpgradeUtils::CanCardBeUpgradedWithoutFusingByUpgradeType(const CardRecord& card, CardUpgradeType part) {
    // At the last sub-stage the next step would be a fuse, which an advert doesn't give. Neither
    // the stage nor the cost is looked at here.
    return card.GetUpgradeData(part).m_subStageIndex < UpgradeData::kMaxNumSubStages;
}

bool CardRecordUpgradeUtils::HasEligibleUpgradeOfType(const CardRecord& card, CardUpgradeType part, int maxCost,
                                                      bool isTutorialComplete) {
    // ValidUpgradeTypes leaves Gearing out already; this covers callers that pass the part
    // themselves.
    if (part == CardUpgradeType::Gearing || (part == CardUpgradeType::Engine && !isTutorialComplete)) {
        return false;
    }
    // Parts in the last stage are left out: if kMaxStages were 5, stage 3 would pass and stage 4
    // wouldn't. A cost equal to `maxCost` is still affordable.
    return card.GetUpgradeData(part).m_stageIndex < UpgradeData::kMaxStages - 1 &&
           CanCardBeUpgradedWithoutFusingByUpgradeType(card, part) && card.CanUpgrade(part) &&
           card.GetNextUpgradeCost(part) <= maxCost;
}

bool CardRecordUpgradeUtils::CardRecordEligibleForUpgrade(const CardRecord& card, int maxCost,
                                                          bool isTutorialComplete) {
    // The conditions on the card as a whole come first; after them, one eligible part is enough.
    return card.ServerState() == CardServerState::kKept && !card.RequiresService() && !card.FuseRequested() &&
           std::ranges::any_of(ValidUpgradeTypes, [&](CardUpgradeType part) {
               return HasEligibleUpgradeOfType(card, part, maxCost, isTutorialComplete);
           });
}

bool CardRecordUpgradeUtils::CanProgressiveAdsUpgrade(const CardRecord& card, CardUpgradeType part, int maxCost,
                                                      bool isTutorialComplete) {
    // The tutorial works the other way round than in HasEligibleUpgradeOfType: here the engine is
    // open from the start and the other parts wait.
    return (part == CardUpgradeType::Engine || isTutorialComplete) &&
           CanCardBeUpgradedWithoutFusingByUpgradeType(card, part) && card.GetNextUpgradeCost(part) <= maxCost;
}

bool CardRecordUpgradeUtils::IsValidProgressiveAdsCandidate(const CardRecord& card, int maxCost,
                                                            bool isTutorialComplete) {
    return !card.IsFusing() && !card.RequiresService() &&
           std::ranges::any_of(ValidUpgradeTypes, [&](CardUpgradeType part) {
               return CanProgressiveAdsUpgrade(card, part, maxCost, isTutorialComplete);
           });
}

/// Sorted: upgraded cards first, then those that have raced most. Equal ones have an order, too, so that the same car
/// is offered after a restart.
CardRecordList CardRecordUpgradeUtils::EligibleCards(const IPlayerDeckService& deck, int maxCost,
                                                     bool isTutorialComplete) {
    CardRecordList cards;
    std::ranges::copy_if(deck.KeptCards(), std::back_inserter(cards), [&](const auto& card) {
        return CardRecordEligibleForUpgrade(*card, maxCost, isTutorialComplete);
    });
    // Tuples compare from left to right and std::greater puts the larger first, so an upgraded
    // card with no challenge comes before one without upgrades that has played 50. The GUID
    // decides only when the first two are equal.
    std::ranges::sort(cards, std::greater(), [](const auto& card) {
        return std::tuple(card->IsUpgraded(), card->ChallengesPlayed(), card->Guid());
    });
    return cards;
}

std::shared_ptr<CardRecord> CardRecordUpgradeUtils::FindSuitableCarForRewardedAd(const IPlayerDeckService& deck,
                                                                                 int maxCost, bool isTutorialComplete,
                                                                                 int seed) {
    CardRecordList cards = EligibleCards(deck, maxCost, isTutorialComplete);
    if (cards.empty()) {
        return nullptr;
    }
    // Counting is enough, because the sort has put these cards at the front: with 2 upgraded cards
    // among 5, the draw is between the first two.
    auto count = std::ranges::count_if(cards, [](const auto& card) { return card->IsUpgraded(); });
    if (count == 0) {
        // No card is upgraded here, so the number of challenges alone has set the order, and the
        // cards with 3 or more are again at the front.
        count = std::ranges::count_if(cards, [](const auto& card) { return card->ChallengesPlayed() > 2; });
    }
    return PickBySeed(cards, count == 0 ? cards.size() : static_cast<size_t>(count), seed);
}

std::optional<CardRecordUpgradeUtils::Choice> CardRecordUpgradeUtils::FindSuitableCarForProgressiveAds(
    const IPlayerDeckService& deck, int maxCost, bool isTutorialComplete, int seed) {
    CardRecordList pool = EligibleCards(deck, maxCost, isTutorialComplete);
    std::erase_if(
        pool, [&](const auto& card) { return !IsValidProgressiveAdsCandidate(*card, maxCost, isTutorialComplete); });
    if (pool.empty()) {
        return std::nullopt;
    }
    pool = Favourites(pool);
    // The card is fixed before its parts are compared. If no part of it passes the tests below,
    // the result is empty and no other card is tried.
    std::shared_ptr<CardRecord> card = PickBySeed(pool, pool.size(), seed);
    CardStatsHelper tune(*card);
    std::optional<Choice> cheapest;
    for (CardUpgradeType part : ValidUpgradeTypes) {
        // The comparison of costs is strict, so at equal cost the part that comes first in
        // ValidUpgradeTypes stays. With the engine at 500 and weight and chassis at 300 each,
        // weight is chosen.
        if (CanProgressiveAdsUpgrade(*card, part, maxCost, isTutorialComplete) &&
            tune.GetNotation9ValueForUpgradeType(part) <= kMaxNotation9UpgradeFromValue &&
            (!cheapest || card->GetNextUpgradeCost(part) < card->GetNextUpgradeCost(cheapest->part))) {
            cheapest = {card, part};
        }
    }
    return cheapest;
}

CardUpgradeType CardRecordUpgradeUtils::AvailableUpgradeTypeForRewardedAdUpgrade(const CardRecord& card, int maxCost,
                                                                                 bool isTutorialComplete) {
    std::optional<CardUpgradeType> best;
    // Pairs compare the cost first and the priority only at equal cost. With weight and chassis at
    // 300 each, the chassis is chosen, unlike in the ladder.
    auto rank = [&](CardUpgradeType part) {
        return std::pair(card.GetNextUpgradeCost(part), UpgradeTypePriority(part));
    };
    for (CardUpgradeType part : ValidUpgradeTypes) {
        if (HasEligibleUpgradeOfType(card, part, maxCost, isTutorialComplete) && (!best || rank(part) < rank(*best))) {
            best = part;
        }
    }
    // The engine can also mean that nothing is eligible, so a caller that needs to know must ask
    // CardRecordEligibleForUpgrade.
    return best.value_or(CardUpgradeType::Engine);
}

}  // namespace gridlane
